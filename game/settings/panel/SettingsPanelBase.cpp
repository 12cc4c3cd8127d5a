/*
 * Supplies what the settings panels share: methods that build cards of rows into
 * parentLayoutGroup, and the handlers behind those rows. A derived panel first sets
 * parentLayoutGroup, then calls the Make methods, which also fill in the labels, sliders and
 * referral references that the other methods use without checks. OnStart comes after that, loads
 * the current volumes into the sliders and begins to listen to them. From then on a change goes
 * straight to the audio manager and to storage, while most links report the click and open an
 * address from the remote configuration.
 */
#include "game/settings/panel/SettingsPanelBase.h"

#include "engine/text/Strings.h"
#include "engine/ui/Widgets.h"
#include "game/authentication/UserService.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/device/UrlOpener.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/text/StringExtensions.h"
#include "game/settings/bi/SettingsViewBi.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/popup/CommonPopUps.h"

namespace settings {

using authentication::UserService;

namespace {

// Puts a name and a slider side by side and returns the slider. The slider component sits on the
// touch-high area rather than on the thin track, and takes the fill and the knob as the parts it
// moves.
Ref<Slider> MakeVolume(SceneObject& section, const char* name, const char* picture) {
    SceneObject& row = Row(section, {.gap = 40, .inset = 8});
    FixSize(Write(row, name), {120, -1});
    SceneObject& area = Grow(FixSize(MakeWidget<Image>(name, row)->Owner(), {-1, Touchable}));
    area.Get<Image>()->color = Tone::None;
    Spacer(row, 4);

    Rect& track = *MakeWidget<Rect>("Track", area, {0, 20});
    // The anchors reach from edge to edge, so the track follows the width of the area and just its
    // height of 20 is fixed.
    track.anchorMin.x = 0;
    track.anchorMax.x = 1;
    RoundGround(track.Owner(), Tone::Back());
    SceneObject& fill = Stretch(MakeWidget<Rect>("Fill", track.Owner())->Owner());
    RoundGround(fill, Tone::Accent());
    SceneObject& knob = MakeWidget<Rect>("Knob", area, Vec2(68))->Owner();
    RoundGround(knob, Tone::Text());
    Pin(Icon(knob, picture)->Owner(), Vec2(0.5f), Vec2(44));
    return area.Add<Slider>([&](Slider& slider) {
        slider.fill = fill.Get<Rect>();
        slider.handle = knob.Get<Rect>();
    });
}

}

void SettingsPanelBase::OnStart() {
    AccountPanel::OnStart();
    // Values go in before the handlers are added. The other way round, setting a slider could
    // count as a change by the player, store the volume again and play the sample sound.
    // MakeVolumes must have run by now, as both sliders are used unchecked.
    musicSlider->Set(AudioManager::Instance()->GetMusicVolume());
    soundFXSlider->Set(AudioManager::Instance()->GetSFXVolume());
    musicSlider->onChanged.Add(this, &SettingsPanelBase::OnMusicValueChanged);
    soundFXSlider->onChanged.Add(this, &SettingsPanelBase::OnSoundFXValueChanged);
}

void SettingsPanelBase::OnMusicValueChanged(float value) {
    AudioManager::Instance()->SetMusicVolume(value);
    // Stored at every change, so closing the panel needs no save step.
    ReaderWriter::SetFloat(Constant::MUSIC_AUDIO_LEVEL, value);
}

void SettingsPanelBase::OnSoundFXValueChanged(float value) {
    AudioManager::Instance()->SetSFXVolume(value);
    ReaderWriter::SetFloat(Constant::SOUNDFX_AUDIO_LEVEL, value);
    // Dragging the slider brings many changes in a row. A new sample starts just when none has
    // been played yet or the last one has ended, or else the sounds would pile up.
    if (!sample_ || !sample_->Playing()) sample_ = AudioManager::Instance()->PlaySFX("Generic_Button");
}

void SettingsPanelBase::ShowTickets(const std::string& amount) {
    // TicketDisplayText is a template that the panel sets beforehand: "{AMOUNT}" with an amount of
    // "12" shows "12". A template without the mark would show the same text for every amount.
    SetText(ticketText, Replace(TicketDisplayText, "{AMOUNT}", amount));
}

// A currency named "coins" and an amount of "50" give "Your Coins: 50".
std::string SettingsPanelBase::CoinLine(const std::string& amount) {
    std::string name = GameConfigManager::Instance->GetVirtualCurrencyName();
    return Fill(VIRTUAL_CURRENCY_TEXT, StringExtensions::ToFirstLetterUpper(name), amount);
}

// ---- the referral code

void SettingsPanelBase::ShowReferInSetting(bool show) {
    // The row and the line above it go together; hiding the row alone would leave a stray divider
    // in the card.
    SetVisible(m_refer, show);
    SetVisible(m_refer_Seprator, show);
}

// Shows or hides the referral row at once, then sets a timer for the time that remains: with 90
// seconds left, the row goes away 90 seconds from now if the panel is still open. When the row is
// hidden from the start, the end of the timer changes nothing.
void SettingsPanelBase::OfferReferral() {
    ShowReferInSetting(UserService::ShouldShowRedDotForReferral());
    StartRoutine(timer_, EndReferralAfter(UserService::GetRemainingTimeForReferRedDot()));
}

Routine SettingsPanelBase::EndReferralAfter(double seconds) {
    co_await RealSeconds(seconds);
    ShowReferInSetting(false);
}

void SettingsPanelBase::OnAddReferralClicked() {
    SettingsViewBi::Instance->SendSettingReferralClicked("add_referral_code");
    PanelManager::ShowContentPanel(PanelType::ReferralPanel, true);
}

// ---- links

void SettingsPanelBase::OpenRemoteLink(const char* key) {
    // The address is looked up at the click, so a configuration that arrives while the panel is
    // open is already used.
    UrlOpener::Open(GameServices::RemoteConfig().GetString(key));
}

void SettingsPanelBase::OnHelpClicked() {
    SettingsViewBi::Instance->SendSettingOptionClicked("help");
    UrlOpener::Open(GameConfigManager::Instance->GetSupportURL());
}

void SettingsPanelBase::OnGuidelinesClicked() {
    SettingsViewBi::Instance->SendSettingOptionClicked("guidelines");
    OpenRemoteLink(RemoteConfig::PRIVACY_URL);
}

void SettingsPanelBase::OnRulesClicked() {
    SettingsViewBi::Instance->SendSettingOptionClicked("contest_rules");
    OpenRemoteLink(RemoteConfig::CONTEST_RULES_URL);
}

void SettingsPanelBase::OnLegalClicked() {
    SettingsViewBi::Instance->SendSettingOptionClicked("legal");
    OpenRemoteLink(RemoteConfig::TERMS_CONDITIONS_URL);
}

void SettingsPanelBase::OnDiscordClicked() {
    SettingsViewBi::Instance->SendSettingOptionClicked("discord");
    OpenRemoteLink(RemoteConfig::DISCORD_URL);
}

void SettingsPanelBase::OnRemoveAccountClicked() {
    SettingsViewBi::Instance->SendSettingOptionClicked("remove_account");
    // The answer comes later, when the panel may be gone, hence WhileAlive around the callback.
    // OnRemovalConfirmed is virtual and empty here, so a panel that doesn't override it does
    // nothing on a yes.
    CommonPopUps::ShowRemoveAccountPopup(WhileAlive(this, [this] { OnRemovalConfirmed(); }));
    SettingsViewBi::Instance->SendPopupReceived("remove_account");
}

// ---- for templates

SceneObject& SettingsPanelBase::MakeSection() {
    // Needs parentLayoutGroup; the cards stand in the order of these calls.
    return Column(*parentLayoutGroup, {.gap = 0, .inset = 12, .color = Tone::Card()});
}

Ref<Button> SettingsPanelBase::MakeOption(SceneObject& section, const std::string& picture, std::string text) {
    // The divider belongs to the row that follows it, so a card neither begins nor ends with one.
    // Three options give row, divider, row, divider, row. MakeInvites counts on this order.
    if (section.Child(0)) Divider(section);
    SceneObject& row = Row(section, {.gap = 20, .inset = 12});
    Icon(row, picture, 48);
    Grow(WriteLine(row, std::move(text)));
    Write(row, "›", Large, Tone::Dim());
    return MakeTappable(row);
}

void SettingsPanelBase::MakeCounters() {
    SceneObject& row = Row(*parentLayoutGroup, {.gap = 16});
    auto counter = [&](const char* picture) {
        SceneObject& box = Share(Row(row, {.inset = 18, .color = Tone::Card()}));
        Icon(box, picture);
        // The label starts empty, and it is up to the panel to fill it when it has the amounts.
        return Grow(WriteLine(box, "", Normal, Tone::Gold()));
    };
    virtualCurrencyText = counter("coin");
    ticketText = counter("ticket");
}

void SettingsPanelBase::MakeVolumes() {
    SceneObject& section = MakeSection();
    musicSlider = MakeVolume(section, "Music", "music");
    soundFXSlider = MakeVolume(section, "Sounds", "sound");
}

SceneObject& SettingsPanelBase::MakeInvites() {
    SceneObject& section = MakeSection();
    MakeOption(section, "friends", "Invite friends")->onClick.Add(this, &SettingsPanelBase::OnShareClicked);
    Ref<Button> refer = MakeOption(section, "gift", "Add referral code");
    refer->onClick.Add(this, &SettingsPanelBase::OnAddReferralClicked);
    m_refer = &refer->Owner();
    // Child 0 is the "Invite friends" row, child 1 the divider that the second MakeOption put in,
    // and child 2 the referral row. Another option added above it would shift the divider and make
    // this index point elsewhere.
    m_refer_Seprator = section.Child(1);
    return section;
}

SceneObject& SettingsPanelBase::MakeLinks() {
    using Base = SettingsPanelBase;
    // The order here is the order on screen, and the last entry gets the warning colour below. A
    // new link therefore goes before "Remove account".
    static constexpr std::tuple<const char*, const char*, void (Base::*)()> Links[] = {
        {"help", "Help", &Base::OnHelpClicked},
        {"message", "Community", &Base::OnDiscordClicked},
        {"book", "Guidelines", &Base::OnGuidelinesClicked},
        {"trophy", "Contest rules", &Base::OnRulesClicked},
        {"scales", "Legal", &Base::OnLegalClicked},
        {"no_attempts", "Remove account", &Base::OnRemoveAccountClicked}};
    SceneObject& section = MakeSection();
    Ref<Button> last;
    for (auto [picture, text, action] : Links) {
        last = MakeOption(section, picture, text);
        last->onClick.Add(this, action);
    }
    // What can't be taken back looks like it.
    for (const auto& label : last->Owner().GetAllInChildren<Label>()) label->color = Tone::Bad();
    return section;
}

}
