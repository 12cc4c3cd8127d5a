/*
 * Shows the selected champ with its picture, attributes, grades and gear. Initialize takes the
 * champ once and subscribes to the tap and to both ways the champ screen can close; a closing then
 * refreshes the gear slots alone. SetBackgroundImage gets its address from GetCardBackgroundUrl,
 * loads it in the background and swaps in the blocker picture if the champ doesn't suit the event.
 */
#include "game/tournament/lobby/TournamentLobbyPlayerLoadoutInfo.h"

#include "engine/ui/Image.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/portrait/CharacterRenderer.h"
#include "game/common/images/AddressOf.h"
#include "game/common/images/Pixvane.h"
#include "game/gameContent/events/EventModeSelectHooks.h"
#include "game/tournament/PreTourneyScreenHooks.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/panel/PanelManager.h"

namespace tournament {

void TournamentLobbyPlayerLoadoutInfo::Initialize(std::shared_ptr<launchpad::EventModeSelectData> eventModeData) {
    eventModeData_ = std::move(eventModeData);
    // Read only here, so another champ chosen later appears after the next Initialize. It may be
    // null, which the grades and the picture check for.
    characterInfoData_ = *character::CharacterDataHandler::SelectedCharacter;

    // The card takes no taps where the champ screen can't be opened.
    cardButton->SetEnabled(PanelManager::CanOpen(PanelType::CharacterInfoPanel));
    taps_ = cardButton->onClick.Add([] { PreTourneyScreenHooks::PlayerLoadoutClicked(); });
    auto refresh = [this](bool) { UpdateGearSlotData(); };
    filteredClosed_ = PreTourneyScreenHooks::OnFilteredCharacterInfoPanelClosed->Add(refresh);
    unfilteredClosed_ = PreTourneyScreenHooks::OnUnFilteredCharacterInfoPanelClose->Add(refresh);

    SetBackgroundImage();
    SetText(loadoutTitleText, "INVENTORY");
    for (const auto& view : characterAttributeViews) view->SetAttributeData(characterInfoData_);
    UpdateGearSlotData();
    if (gradesInfo && characterInfoData_) gradesInfo->Initialize(characterInfoData_, false, 0);
}

void TournamentLobbyPlayerLoadoutInfo::Reset() {
    // Ends the subscriptions, so a champ screen that closes later no longer refreshes these slots.
    // Picture and attributes stay until the next Initialize.
    taps_ = {};
    filteredClosed_ = {};
    unfilteredClosed_ = {};
    for (const auto& slot : gearSlots)
        if (slot) slot->Reset();
}

void TournamentLobbyPlayerLoadoutInfo::UpdateGearSlotData() {
    for (const auto& slot : gearSlots) slot->Initialize(characterInfoData_);
}

void TournamentLobbyPlayerLoadoutInfo::SetBackgroundImage() {
    // Without an address no load starts, and characterImage keeps the sprite it had.
    if (std::string url = GetCardBackgroundUrl(true, true); !url.empty()) {
        // The load may end after this card is gone, hence the guard. The blocker shows the same
        // picture, so it gets the sprite once that has arrived.
        auto share = WhileAlive(this, [this] { SetSprite(characterImageBlocker, characterImage->sprite); });
        Pixvane::Get()
            .load(AddressOf(url))
            .into(characterImage)
            .setLoadingPlaceholder(loadingTexture)
            .setCached(false)
            .withLoadedAction(share)
            .start();
    }
    if (!characterImageBlocker) return;
    // Only a plain false makes the champ unfit. Exactly one of the two pictures is visible
    // afterwards; without a blocker the check is skipped and the picture left as it is.
    bool isUnfit = (*launchpad::EventModeSelectHooks::VerifySelectedCharacter)(eventModeData_, nullptr) == false;
    SetVisible(characterImage, !isUnfit);
    SetVisible(characterImageBlocker, isUnfit);
}

// Tries a local render of the wanted kind, then an opaque one, then the card from the champ's
// config. With both arguments true and only an opaque render at hand, the second try fills url and
// the config isn't asked.
std::string TournamentLobbyPlayerLoadoutInfo::GetCardBackgroundUrl(bool allowLocalRender,
                                                                   bool useTransparentImage) const {
    if (!characterInfoData_) return "";
    std::string url;
    auto isRendered = [&](bool transparent) {
        return character::CharacterRenderer::TryGetRenderUrl(*characterInfoData_, url, transparent);
    };
    // The studio makes only opaque portraits; one of those still shows the champ better than the default card.
    if (allowLocalRender && (isRendered(useTransparentImage) || isRendered(false))) return url;
    auto config = characterInfoData_->CharacterConfig();
    // Each step to the thumbnail may be missing, and any gap gives the empty string that callers
    // take for no picture.
    if (!config || !config->display || config->display->thumbnail.IsEmpty()) return "";
    return config->display->GetNFTCardUrl(useTransparentImage);
}

}
