package com.quorvel.app;

import android.Manifest;
import android.content.pm.PackageManager;
import android.view.View;
import android.view.ViewGroup;
import android.webkit.GeolocationPermissions;
import android.widget.FrameLayout;
import androidx.activity.OnBackPressedCallback;
import androidx.core.content.ContextCompat;
import androidx.core.view.WindowCompat;
import androidx.core.view.WindowInsetsCompat;
import androidx.core.view.WindowInsetsControllerCompat;
import com.getcapacitor.Bridge;
import com.getcapacitor.BridgeWebChromeClient;

/** What the web view asks the app for, where Capacitor's own client answers otherwise. */
class PageClient extends BridgeWebChromeClient {

    private final Bridge bridge;
    private View film;
    private CustomViewCallback whenLeft;
    private final OnBackPressedCallback back = new OnBackPressedCallback(false) {
        @Override
        public void handleOnBackPressed() {
            whenLeft.onCustomViewHidden();
        }
    };

    PageClient(Bridge bridge) {
        super(bridge);
        this.bridge = bridge;
    }

    /**
     * The app has asked the rider before. Capacitor would ask again, each time that the position is
     * read, whoever tells only roughly where he is.
     */
    @Override
    public void onGeolocationPermissionsShowPrompt(String origin, GeolocationPermissions.Callback callback) {
        int rough = ContextCompat.checkSelfPermission(bridge.getContext(), Manifest.permission.ACCESS_COARSE_LOCATION);
        callback.invoke(origin, rough == PackageManager.PERMISSION_GRANTED, false);
    }

    /** Capacitor refuses to let a video fill the screen. */
    @Override
    public void onShowCustomView(View view, CustomViewCallback callback) {
        if (film != null) {
            callback.onCustomViewHidden();
            return;
        }
        film = view;
        whenLeft = callback;
        frame().addView(view, new FrameLayout.LayoutParams(ViewGroup.LayoutParams.MATCH_PARENT, ViewGroup.LayoutParams.MATCH_PARENT));
        // The newest handler is asked first, so the app's pages stay as they are.
        bridge.getActivity().getOnBackPressedDispatcher().addCallback(back);
        back.setEnabled(true);
        bars().setSystemBarsBehavior(WindowInsetsControllerCompat.BEHAVIOR_SHOW_TRANSIENT_BARS_BY_SWIPE);
        bars().hide(WindowInsetsCompat.Type.systemBars());
    }

    @Override
    public void onHideCustomView() {
        if (film == null) return;
        frame().removeView(film);
        film = null;
        back.setEnabled(false);
        back.remove();
        bars().show(WindowInsetsCompat.Type.systemBars());
    }

    private FrameLayout frame() {
        return (FrameLayout) bridge.getActivity().getWindow().getDecorView();
    }

    private WindowInsetsControllerCompat bars() {
        return WindowCompat.getInsetsController(bridge.getActivity().getWindow(), frame());
    }
}
