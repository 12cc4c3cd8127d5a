/*
 * Switches the toast's object on before the base class starts the slide, since the card's template
 * is made inactive.
 */
#pragma once

#include "game/challenges/toast/ToastBase.h"

namespace challenges {

/// The toast that carries a `ToastCardView`.
class QuestToast : public ToastBase {
public:
    void Show(float delay, Callback onShow, Callback onHide) override {
        Owner().SetActive(true);
        ToastBase::Show(delay, std::move(onShow), std::move(onHide));
    }
};

}
