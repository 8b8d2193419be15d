import Capacitor
import QuickLook
import UIKit
import UserNotifications

@main
class AppDelegate: UIResponder, UIApplicationDelegate, UNUserNotificationCenterDelegate {
    var window: UIWindow?
    /// This clock cannot be set, and it runs on while the phone sleeps.
    private var leftAt = ContinuousClock.now
    /// The tap on a notification that has started the app, until Capacitor can take it.
    private var waitingTap: UNNotificationResponse?
    private var dateOfLastTapped: Date?

    func application(
        _ application: UIApplication,
        didFinishLaunchingWithOptions launchOptions: [UIApplication.LaunchOptionsKey: Any]?
    ) -> Bool {
        keepDocumentsOutOfBackups()
        // iOS wants this delegate before the launch ends, which is before Capacitor can set its own.
        UNUserNotificationCenter.current().delegate = self
        follow(.capacitorViewDidAppear, with: #selector(passOnWaitingTap))
        follow(UIScene.didEnterBackgroundNotification, with: #selector(rememberLeaving))
        follow(UIScene.willEnterForegroundNotification, with: #selector(closePreviewAfterLongAbsence))
        return true
    }

    private func follow(_ event: Notification.Name, with action: Selector) {
        NotificationCenter.default.addObserver(self, selector: action, name: event, object: nil)
    }

    func userNotificationCenter(
        _ center: UNUserNotificationCenter,
        willPresent notification: UNNotification,
        withCompletionHandler completionHandler: @escaping (UNNotificationPresentationOptions) -> Void
    ) {
        guard let router else { return completionHandler([]) }
        router.userNotificationCenter(center, willPresent: notification, withCompletionHandler: completionHandler)
    }

    func userNotificationCenter(
        _ center: UNUserNotificationCenter,
        didReceive response: UNNotificationResponse,
        withCompletionHandler completionHandler: @escaping () -> Void
    ) {
        open(response)
        completionHandler()
    }

    /// iOS reports the tap that starts the app to the notification centre's delegate, with the new scene, or to both.
    func open(_ response: UNNotificationResponse?) {
        guard let response, response.notification.date != dateOfLastTapped else { return }
        dateOfLastTapped = response.notification.date
        waitingTap = response
        passOnWaitingTap()
    }

    @objc private func passOnWaitingTap() {
        guard let response = waitingTap, let router else { return }
        waitingTap = nil
        router.userNotificationCenter(.current(), didReceive: response, withCompletionHandler: {})
    }

    /// Capacitor's way to the push plugin, once the page has begun to load.
    private var router: NotificationRouter? {
        (webViewController as? CAPBridgeViewController)?.bridge?.notificationRouter
    }

    /// The first of the scene's own `windows` may be an empty one, which iOS has made from the storyboard.
    private var webViewController: UIViewController? {
        (UIApplication.shared.connectedScenes.first?.delegate as? SceneDelegate)?.window?.rootViewController
    }

    @objc private func rememberLeaving() {
        leftAt = .now
    }

    /// After a long absence the app locks, but the preview of a PDF would stay above the lock. The camera and the photo
    /// library may stay: they show nothing of the member's file, and the app waits for their answer.
    @objc private func closePreviewAfterLongAbsence() {
        guard leftAt.duration(to: .now) > .seconds({{smallPauseSeconds}}) else { return }
        var screen = webViewController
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
