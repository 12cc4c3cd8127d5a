/*
 * Declares the popup that ends a sale. Its widgets are set by one of the two templates, so
 * Register has to come before Open.
 */
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/character/ItemList.h"
#include "game/ui/popup/PopupBase.h"

namespace character {
class CharacterGradesInfo;
class CharacterInfoAttributeView;
}

namespace marketplace {

/// Asks before a champ or pass is taken off the market. It closes when that has happened.
class ConfirmEndSellPopUp : public PopupBase {
public:
    Ref<Label> title, descriptionText;
    Ref<Button> confirmButton, cancelButton;
    Ref<Image> cardBackground;
    std::vector<Ref<character::CharacterInfoAttributeView>> attributeViews;
    // Set for champs only, null for passes.
    Ref<character::CharacterGradesInfo> gradesInfo;

    static void Register();
    /// The names are for analytics.
    static void Open(const character::Item& record, const std::string& eventName, const std::string& sectionName);

    void OnCreated() override;
    void OnHideCompleted() override { Close(); }

private:
    void InitializePopup();
    void OnConfirm();
    void OnCancel() { Hide(0); }
    void OnDelistFailed(int64_t code);
    void OnDelisted();
    void SendBi(const char* eventType, const char* eventValue, const Text& context, const Text& popupError = {},
                const Text& ctaList = {}) const;

    // Open stores this after the popup has been made; the handlers rely on it.
    character::Item record_;
    // For champs, Open replaces the section once the opening has been reported.
    std::string biEventName_, sectionName_;
    // Once true it stays so, and confirming merely closes the popup.
    bool hasFailed_ = false;
};

}
