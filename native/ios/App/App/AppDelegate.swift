import Capacitor
import QuickLook
import UIKit
import UserNotifications

@main
class AppDelegate: UIResponder, UIApplicationDelegate, UNUserNotificationCenterDelegate {
    var window: UIWindow?
    /// This clock cannot be set, and it runs on while the phone sleeps.
    private var leftAt = ContinuousClock.now
    /// The notification whose tap has started the app, until Capacitor can take it.
    private var firstTap: UNNotificationResponse?

    func application(
        _ application: UIApplication,
        didFinishLaunchingWithOptions launchOptions: [UIApplication.LaunchOptionsKey: Any]?
    ) -> Bool {
        keepDocumentsOutOfBackups()
        // iOS wants this delegate before the launch ends. Capacitor puts its own in this place when it loads the page.
        UNUserNotificationCenter.current().delegate = self
        follow(.capacitorViewDidAppear, with: #selector(passOnFirstTap))
        follow(UIScene.didEnterBackgroundNotification, with: #selector(rememberLeaving))
        follow(UIScene.willEnterForegroundNotification, with: #selector(closePreviewAfterLongAbsence))
        return true
    }

    private func follow(_ event: Notification.Name, with action: Selector) {
        NotificationCenter.default.addObserver(self, selector: action, name: event, object: nil)
    }

    func userNotificationCenter(
        _ center: UNUserNotificationCenter,
        didReceive response: UNNotificationResponse,
        withCompletionHandler completionHandler: @escaping () -> Void
    ) {
        firstTap = response
        completionHandler()
    }

    @objc private func passOnFirstTap() {
        guard let response = firstTap else { return }
        firstTap = nil
        let center = UNUserNotificationCenter.current()
        center.delegate?.userNotificationCenter?(center, didReceive: response, withCompletionHandler: {})
    }

    @objc private func rememberLeaving() {
        leftAt = .now
    }

    /// After a long absence the app locks, but the preview of a PDF would stay above the lock. The camera and the photo
    /// library may stay: they show nothing of the member's file, and the app waits for their answer.
    @objc private func closePreviewAfterLongAbsence(_ notification: Notification) {
        guard leftAt.duration(to: .now) > .seconds({{smallPauseSeconds}}) else { return }
        var screen = (notification.object as? UIWindowScene)?.windows.first?.rootViewController
        while let above = screen?.presentedViewController {
            if above is QLPreviewController {
                screen?.dismiss(animated: false)
                return
            }
            screen = above
        }
    }

    // The push plugin learns the result of a registration only through these two notifications.
    func application(_ application: UIApplication, didRegisterForRemoteNotificationsWithDeviceToken deviceToken: Data) {
        NotificationCenter.default.post(name: .capacitorDidRegisterForRemoteNotifications, object: deviceToken)
    }

    func application(_ application: UIApplication, didFailToRegisterForRemoteNotificationsWithError error: Error) {
        NotificationCenter.default.post(name: .capacitorDidFailToRegisterForRemoteNotifications, object: error)
    }

    /// The member's PDF files lie in this folder, and they hold health data.
    private func keepDocumentsOutOfBackups() {
        var folder = URL.documentsDirectory
        var values = URLResourceValues()
        values.isExcludedFromBackup = true
        try? folder.setResourceValues(values)
    }
}
