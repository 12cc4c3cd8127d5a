/*
 * Runs the harness menu: makes a row of champ cards, keeps one selected, and starts a match, a
 * lesson or another scene from the buttons. `ListChamps` waits for the champs, adds a card for
 * each and selects the first; after that, taps go through `SelectCharacter`, which also writes the
 * choice to `MatchSetup::Current`. Each way to play calls `Show`, which hides the menu shortly
 * after. Practice and lesson both end in `PracticeComplete`, which raises `OnPracticeComplete`.
 */
#include "game/match/devtools/menu/CharacterSelector.h"

#include "engine/device/Device.h"
#include "engine/scene/Clone.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/DataFolder.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Layout.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/portrait/CharacterRenderer.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/fue/FueManager.h"
#include "game/gameContent/data/KeyValuePairData.h"
#include "game/gear/GearAbilityManager.h"
#include "game/match/devtools/menu/Launcher.h"
#include "game/match/hud/ProfilePicture.h"
#include "game/match/network/MatchSetup.h"
#include "game/match/scene/GameManager.h"

namespace match {

using character::CharacterDataHandler;
using character::CharacterItem;
using character::CharacterRenderer;
using character::Item;

namespace {

/// All on this machine, until somebody runs others.
constexpr const char* serverAddresses[] = {"127.0.0.1", "127.0.0.1", "127.0.0.1"};

const BullseyeMatch targetPractice{.bullseyeSpeed = 1,
                                   .totalTime = 100,
                                   .ballsPerRound = {1, 2, 2, 3, 3},
                                   .bullsEyeSequence = {"Rectangular", "Square", "Polygonal", "Triangular"}};

GameManager& Scene() { return **GameManager::Instance; }

void PlaySound(const Ref<AudioSource>& source) {
    if (source) source->Play();
}

}

// Both arguments are ignored, and on an inactive or disabled menu the call does nothing.
void CharacterSelector::Show(bool, bool) {
    if (ActiveAndEnabled()) StartRoutine(HideMenu());
}

Routine CharacterSelector::HideMenu() {
    co_await Seconds(0.2);
    uiHolder->SetActive(false);
}

// The champs.

Routine CharacterSelector::ListChamps() {
    CharacterDataHandler::SetCharacterOptions(character::CharacterModelInfo::Instance()->revealedCharacterModelInfos);
    characterItems.clear();
    playButtons->SetActive(true);
    charactersScroller->content->Owner().SetActive(true);
    // The list is null until it has arrived, and the loop below dereferences it, so the routine
    // has to wait here.
    if (!*CharacterDataHandler::CharactersInfo)
        co_await Until([] { return *CharacterDataHandler::CharactersInfo != nullptr; });
    for (const Item& champ : **CharacterDataHandler::CharactersInfo) AddChamp(champ);
    // A champ that was chosen earlier stays. Otherwise the first one is taken, without the sound
    // and the slide that a tap brings.
    if (!selectedCharacterModelData && !characterItems.empty())
        SelectCharacter(characterItems.front()->CharacterModelData, false);
    if (serverSelectorDropdown) serverSelectorDropdown->onChanged.Add(this, &CharacterSelector::OnServerSelected);
}

namespace {

/// As soon as there is one.
void ShowPortrait(const Ref<Image>& picture, const Item& champ) {
    // Does nothing while there are no bytes to read, so it can be tried at once for an existing
    // portrait and again as the renderer's callback. It holds copies of `picture` and `champ`,
    // because it may run after this function has returned.
    auto show = [picture, champ] {
        if (auto portrait = Data().ReadBytes(CharacterRenderer::FileOf(*champ)))
            ProfilePicture::SetPngData(picture, *portrait);
    };
    show();
    CharacterRenderer::RenderCharacter(champ, false, show);
}

}

void CharacterSelector::AddChamp(const Item& champ) {
    auto item = Clone(characterItem, &charactersScroller->content->Owner());
    item->name->text = champ->GetCharacterDisplayName(false);
    ShowPortrait(item->picture, champ);
    item->Initialize(champ, true);
    item->CharacterSelected = WhileAlive(this, [this](const Item& tapped) { SelectCharacter(tapped, true); });
    characterItems.push_back(item);
}

void CharacterSelector::SelectCharacter(const Item& characterModelData, bool playSound) {
    // Choosing the selected champ again ends here, so it neither repeats the sound nor scrolls.
    if (characterModelData == selectedCharacterModelData) return;
    (*gear::GearAbilityManager::Instance)->InitializeGearAbilities(characterModelData, true, false, false, false);
    if (playSound) PlaySound(selectCharacterSfx);
    selectedCharacterModelData = MatchSetup::Current->selectedChamp = characterModelData;
    for (const Ref<CharacterItem>& item : characterItems) {
        bool isSelected = item->CharacterModelData == characterModelData;
        // `std::exchange` stores the new flag and returns the old one, so only cards whose state
        // flips are updated, such as the old choice and the new.
        if (std::exchange(item->isSelected, isSelected) != isSelected) item->SelectedUpdated();
        if (!isSelected) continue;
        // Has to run before `selectedCharacter` changes: `GoToCharacter` compares the new card's
        // index with the old one's to find the side.
        GoToCharacter(item, playSound);
        selectedCharacter = item;
    }
}

/// Into the middle of the view; after a tap half a card before or behind it, on the side that it came from.
void CharacterSelector::GoToCharacter(const Ref<CharacterItem>& character, bool animate) {
    // Cards may have been added just now, so the layout is brought up to date before positions are
    // read from it.
    UpdateCanvases();
    Ref<Rect> content = charactersScroller->content;
    auto across = [&](const Transform& place) { return charactersScroller->Place().ToLocal(place.Position()).x; };
    // A card that isn't listed gives -1, as does the null `selectedCharacter` before the first
    // choice; the new card then counts as standing after it.
    auto indexOf = [&](const Ref<CharacterItem>& item) {
        auto found = std::ranges::find(characterItems, item);
        return found == characterItems.end() ? -1 : found - characterItems.begin();
    };
    float half = animate ? character->Get<Rect>()->Width() / 2 : 0;
    bool isBefore = indexOf(character) < indexOf(selectedCharacter);
    // With the content at 0, the card at 500 and a half width of 110, the goal is -390 for a card
    // after the old one, -610 for one before it, and -500 without animation.
    float goal = across(content->Place()) - across(character->Place()) + (isBefore ? -half : half);
    // A slide that is still under way would go on moving the content away from the new goal.
    Tween::Kill(content);
    if (animate)
        Tween::MoveAnchoredX(content, goal, 0.3);
    else
        content->anchoredPosition.x = goal;
}

void CharacterSelector::SetStatFill(const Ref<Rect>& statRect, float value) {
    Tween::AnchorMax(statRect, {value, 1}, 0.5);
}

// Ways to play.

void CharacterSelector::OnServerSelected(int serverIndex) {
    // An index out of range leaves the address as it was.
    if (serverIndex >= 0 && serverIndex < std::ssize(serverAddresses))
        Scene().gameServerAddress = serverAddresses[serverIndex];
}

void CharacterSelector::Play() {
    PlaySound(pressButtonSfx);
    networkLauncher->Connect();
    Show(false, false);
}

void CharacterSelector::PlayBot() {
    PlaySound(pressButtonSfx);
    Scene().botID = -1; // a match that is still played has its own
    Scene().StartBotMatch("ImABot", GameMode::Normal, {});
    Scene().matchCanStart = true;
    Show(false, false);
}

void CharacterSelector::Practice() {
    PlaySound(pressButtonSfx);
    Show(false, false);
    Scene().StartPractice({.onComplete = WhileAlive(this, &CharacterSelector::PracticeComplete)});
}

namespace {

/// The lesson is for players who haven't had it.
void ForgetLessons() {
    // Clears the steps in memory and stores an empty save with the lesson flag on. `InitStepData`
    // comes last, so that it runs on the cleared state.
    fue::FueManager& steps = *fue::FueManager::Instance();
    steps.StartOver();
    steps.SetFueGamePlayData({});
    steps.SetFueStepData({});
    ReaderWriter::SetBool(Constant::SHOULD_SHOW_FUE, true);
    ReaderWriter::SaveData(Constant::FUE_SAVE_DATA_KEY, fue::FueSaveData());
    steps.InitStepData();
}

}

void CharacterSelector::FTUE() {
    PlaySound(pressButtonSfx);
    ForgetLessons();
    Show(false, false);
    Scene().StartFTUE({.onComplete = WhileAlive(this, &CharacterSelector::PracticeComplete)});
}

void CharacterSelector::Bullseye() {
    PlaySound(pressButtonSfx);
    Show(false, false);
    Scene().StartBullseyeMatch(targetPractice, false);
}

void CharacterSelector::TrajectoryPlayground() {
    PlaySound(pressButtonSfx);
    Show(false, true);
    Scenes::Load(trajectoryScene);
}

// After the scene's own `ShowMenu`, the event reaches `HarnessControls::ReturnToMenu`, which opens
// the holder that `Show` has hidden.
void CharacterSelector::PracticeComplete() {
    Scene().ShowMenu();
    OnPracticeComplete();
}

}
