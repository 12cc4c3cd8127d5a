#pragma once

#include <string>

#include "engine/sound/AudioSource.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/settings/AccountPanel.h"

namespace settings {

/// What the game's settings and the platform's have in common: volumes, links, and the way to a referral code.
class SettingsPanelBase : public AccountPanel {
public:
    static constexpr const char* VIRTUAL_CURRENCY_TEXT = "Your {0}: {1}";
    static constexpr const char* ViewName = "settings_view";

    std::string TicketDisplayText;
    Ref<Label> ticketText, virtualCurrencyText;
    Ref<SceneObject> parentLayoutGroup;
    Ref<SceneObject> m_refer, m_refer_Seprator;
    Ref<Slider> musicSlider, soundFXSlider;

    void ShowReferInSetting(bool show);
    virtual void OnMusicValueChanged(float value);
    virtual void OnSoundFXValueChanged(float value);

    void OnHelpClicked();
    void OnGuidelinesClicked();
    void OnRulesClicked();
    void OnLegalClicked();
    void OnDiscordClicked();
    void OnAddReferralClicked();
    void OnRemoveAccountClicked();
    virtual void OnShareClicked() = 0;

    void OnStart() override;

protected:
    virtual void OnRemovalConfirmed() {}
    /// For as long as a code may still be entered.
    void OfferReferral();
    void ShowTickets(const std::string& amount);
    static std::string CoinLine(const std::string& amount);
    static void OpenRemoteLink(const char* key);

    // For templates. Each adds a card to the list.

    void MakeCounters();
    void MakeVolumes();
    /// Answers the card, for more rows.
    SceneObject& MakeInvites();
    SceneObject& MakeLinks();
    SceneObject& MakeSection();
    static Ref<Button> MakeOption(SceneObject& section, const std::string& picture, std::string text);

private:
    Routine EndReferralAfter(double seconds);

    Running timer_;
    /// Lets the player hear what he has chosen.
    Ref<AudioSource> sample_;
};

}
