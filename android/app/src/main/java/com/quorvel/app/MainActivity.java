package com.quorvel.app;

import android.content.Intent;
import android.os.Bundle;
import com.getcapacitor.BridgeActivity;
import com.quorvel.app.http.HttpPlugin;

/**
 * The makers' own kits belong here, each as a Capacitor plug-in registered beside Http. The
 * interfaces in src/platform (wechat.ts, payment.ts, login.ts) tell what they answer:
 *
 * Wechat: `login` with the account's access token and id, `share` of a page or picture to a chat or
 * to the moments, `launchMiniProgram`. Its answers arrive at an activity `wxapi.WXEntryActivity`.
 * Alipay: `pay` with the server's text for the order; rejects unless the payment was made.
 * Univerify: `preLogin`, `login` and `close` of the carrier's one-tap login.
 *
 * Until one is registered, the app tells riders that this way isn't available.
 */
public class MainActivity extends BridgeActivity {

    @Override
    public void onCreate(Bundle savedInstanceState) {
        // Back from Recents after the system ended the app: its link or notice was played before.
        if (savedInstanceState != null) setIntent(new Intent(Intent.ACTION_MAIN));
        registerPlugin(HttpPlugin.class);
        registerPlugin(VideoRecorderPlugin.class);
        super.onCreate(savedInstanceState);
        // Null where the phone has no web view.
        if (bridge == null) return;
        bridge.getWebView().setWebChromeClient(new PageClient(bridge));
        // Rows have the height of their text; the phone's text size would cut it, as on no iPhone.
        bridge.getWebView().getSettings().setTextZoom(100);
    }
}
