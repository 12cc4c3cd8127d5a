/*
 * Builds a small app with the back-key, panel and popup services and a popup view wired by hand,
 * so that a test can show popups and read the outcome from the view's own widgets. The constructor
 * adds the services before the view and then steps one frame, so a test body starts with the setup
 * behind it. Tests act through the static calls of PopUp, through taps or through the back key,
 * and the canvas member is the parent for further views.
 */
#pragma once

#include "engine/input/Input.h"
#include "engine/ui/Image.h"
#include "engine/ui/Widgets.h"
#include "game/core/device/DeviceBackManager.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/popup/GeneralPopup.h"
#include "game/ui/popup/PopUp.h"
#include "game/ui/widgets/LoadingScreen.h"
#include "tests/support/Test.h"

namespace ui {

/// A phone on which panels and popups can be shown.
struct Phone : TestApp {
    Ref<Canvas> canvas = MakeCanvas("Popups", 10);
    Ref<GeneralPopup> popup;

    Phone() {
        auto services = SceneObject::Make("services");
        services->Add<DeviceBackManager>();
        services->Add<PanelManager>();
        services->Add<PopUp>();
        popup = MakePopup();
        Step(0);
    }

    void PressBack() {
        // Press and release fall in separate frames, so that a second call counts as a new press.
        Input::Current->Press(Key::Escape);
        Step(0.01);
        Input::Current->Release(Key::Escape);
        Step(0.01);
    }

    /// Taps can reach what stands on a canvas.
    Ref<GeneralPopup> MakePopup() {
        auto content = MakeWidget<Image>("content", canvas->Owner(), {600, 800});
        auto button = [&](const char* name, float y) {
            auto made = MakeButton(name, content->Owner());
            made->GetRect().anchoredPosition.y = y;
            return ButtonTextPair{made, made->Owner().GetInChildren<Label>()};
        };
        return canvas->Owner().Add<GeneralPopup>([&](GeneralPopup& view) {
            view.popupContent = &content->Owner();
            view.yesButton = button("yes", -300);
            view.noButton = button("no", -200);
            view.cancelButton = button("cancel", -100);
            view.closeButton = button("close", 300).button;
            view.titleText = MakeLabel("title", content->Owner(), "");
            view.titleCollection = &view.titleText->Owner();
            view.messageText = MakeLabel("message", content->Owner(), "");
            view.popUpSizeEntity = {{400, 350}, {600, 550}};
            view.popupRectTransform = &content->GetRect();
            view.minButtonWidth = 150;
            view.buttonPadding = 20;
        });
    }
};

}
