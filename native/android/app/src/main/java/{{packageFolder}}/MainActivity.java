package {{appId}};

import android.content.Intent;
import android.os.Bundle;
import androidx.activity.EdgeToEdge;
import com.getcapacitor.BridgeActivity;

public class MainActivity extends BridgeActivity {

    @Override
    protected void onCreate(Bundle savedInstanceState) {
        boolean isFromRecentApps = (getIntent().getFlags() & Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0;
        if (savedInstanceState != null || isFromRecentApps) {
            // Android hands over the intent of the first start again. Its link or notification has been opened long ago.
            setIntent(new Intent(Intent.ACTION_MAIN));
        }
        // Without the saved state, Android drops the photo that was chosen before it ended the app. It would hand it to
        // the camera plugin before that is ready, which crashes the app.
        super.onCreate(null);
        // Before Android 15, the page would otherwise begin below the status bar and still keep clear of it.
        EdgeToEdge.enable(this);
    }
}
