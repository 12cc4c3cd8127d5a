/*
 * Plays out the result of a match and carries the tournament on in the stored preferences.
 * OnCreated takes the result over; once DanceSetup has loaded the dancers, Show colours the scene,
 * starts the winner's dance and stores the new counts. After a loss a tap leads on when the bar is
 * full, after a win when BracketReveal has run AssignTextures and set moveIndicator.
 * TournamentMatch counts the wins in the current tournament, and Tournament the tournaments won.
 */
#include "game/match/devtools/prototype/DanceScene.h"

#include "engine/app/Random.h"
#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "engine/render/GraphicsSettings.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/HitTest.h"
#include "engine/ui/Layout.h"
#include "game/match/devtools/prototype/DanceSetup.h"
#include "game/match/devtools/prototype/PrototypeKeys.h"
#include "game/match/devtools/prototype/RalvantoMatchInfo.h"
#include "game/ui/OptionalParts.h"

namespace match {

using Keys = PrototypeKeys;

namespace {

constexpr const char* bonusScene = "Bonus";
/// How both dancers are told that they have won.
constexpr int winnersDance = 7;

int Stored(const std::string& key) { return Prefs().GetInt(key); }
void Store(const std::string& key, int value) { Prefs().SetInt(key, value); }
std::string OpponentKey(int slot) { return Keys::Opponent + ToText(slot); }

}

void DanceScene::OnCreated() {
    auto result = Find<RalvantoMatchInfo>();
    tournamentInfo->SetActive(false);
    bonusButton->SetActive(false);
    if (!result) return;
    hasResult_ = true;
    won = result->won;
    score->text = result->scoreText;
    // Used up here, so that it isn't counted again when the scene is next opened.
    Destroy(&result->Owner());
    bar->fillAmount = 0;
    StartRoutine(Begin());
}

Routine DanceScene::Begin() {
    // Load fills in player and opponent, which Show needs; either may stay empty.
    co_await Get<DanceSetup>()->Load();
    Show();
}

// The result.

void DanceScene::Show() {
    won ? ShowWin() : ShowLoss();
    SetBool(titleAnim, "Won", won);
}

void DanceScene::Recolor(const std::shared_ptr<Material>& material, Color fog) const {
    GraphicsSettings::Current->fogColor = fog;
    if (auto camera = Camera::Main()) camera->background = fog;
    for (const auto& renderer : renderers) renderer->materials = {material};
}

void DanceScene::ShowWin() {
    int tournament = Stored(Keys::Tournament), matches = Stored(Keys::TournamentMatch);
    Recolor(winMat, winFog);
    title->text = "Winner";
    if (player) player->SetInt("Type", winnersDance);
    // Comes before Match is raised below: slot 1 must get the number of the opponent who was just
    // beaten.
    if (matches == 0) SetCharacterData();

    const TournamentTitle& name = tournamentNames.at(static_cast<size_t>(tournament) % tournamentNames.size());
    tournamentTitle->text = name.name;
    tournamentTitle->color = name.textColor;
    tournamentShadow->color = name.textColor.WithAlpha(0.5f);
    tournamentSmallLabel->text = Fill("Tournament #{0}", tournament + 1);

    Store(Keys::Match, Stored(Keys::Match) + 1);
    // With 2 wins stored, this is the third: the count goes back to 0 and the next tournament
    // begins.
    wonTournament = matches + 1 >= matchesToWin;
    Store(Keys::TournamentMatch, wonTournament ? 0 : matches + 1);
    if (wonTournament) Store(Keys::Tournament, tournament + 1);
    if (winAudio) winAudio->Play();
}

/// The next opponent is the first one of the tournament again.
void DanceScene::ShowLoss() {
    Recolor(loseMat, loseFog);
    title->text = "Keep trying!";
    if (opponent) opponent->SetInt("Type", winnersDance);
    // TournamentMatch must still hold its count here: with 2 wins and Match at 7, Match goes back
    // to 5.
    Store(Keys::Match, Stored(Keys::Match) - Stored(Keys::TournamentMatch));
    Store(Keys::TournamentMatch, 0);
    if (loseAudio) loseAudio->Play();
}

// The bracket.

void DanceScene::SetCharacterData() {
    constexpr int outfits = 200;
    // The upper ends are left out: these are slots 2 or 3, 4 or 5, and 6 or 7.
    int ownOpponent = Chance().Range(2, 4), top = Chance().Range(4, 6), bottom = Chance().Range(6, 8);
    int winner = Chance().Range(0, 2);
    Store(Keys::PlayerOpponent, ownOpponent);
    Store(Keys::TopCharacter, top);
    Store(Keys::BottomCharacter, bottom);
    Store(Keys::Winner, winner);

    int match = Stored(Keys::Match), other = Chance().Range(0, outfits);
    Store(OpponentKey(1), match);
    for (int slot : {2, 3}) Store(OpponentKey(slot), slot == ownOpponent ? match + 1 : other);
    for (int slot = 4; slot < 8; ++slot) Store(OpponentKey(slot), Chance().Range(0, outfits));
    // Overwrites a random outfit from the loop, so it has to come last. With Match at 5, the
    // player's three opponents get 5, 6 and 7, the values that Match has in those rounds.
    Store(OpponentKey(winner == 1 ? bottom : top), match + 2);
}

Routine DanceScene::AssignTextures(int tournamentMatch) {
    bool isFirst = tournamentMatch <= 0;
    // After the first match the four pictures come one by one, at 0.8, 1.2, 1.6 and 2 seconds.
    // Later they come at once, and the two of the final follow 0.4 seconds apart.
    double delay = isFirst ? revealDelay : 0;
    int top = Stored(Keys::TopCharacter), bottom = Stored(Keys::BottomCharacter);
    // The card was only just switched on, so its layout has to be worked out before positions are
    // read from it.
    UpdateCanvases();
    auto place = [this](size_t target) { return targets.at(target)->transform.Position(); };
    indicatorTarget_ = place(isFirst ? 5 : 6);
    // After the final the sign starts at 6, which is also its goal, and so stands still.
    playerIndicator->transform.SetPosition(place(wonTournament ? 6 : isFirst ? 4 : 5));

    auto reveal = [this](size_t image, int slot) {
        images.at(image)->texture = characterTextures.at(static_cast<size_t>(slot));
        images[image]->SetEnabled(true);
    };
    co_await Seconds(2 * delay);
    reveal(0, 0);
    co_await Seconds(delay);
    reveal(1, Stored(Keys::PlayerOpponent));
    co_await Seconds(delay);
    reveal(2, top);
    co_await Seconds(delay);
    reveal(3, bottom);
    if (isFirst) co_return;
    co_await Seconds(revealDelay);
    reveal(4, 0);
    co_await Seconds(revealDelay);
    reveal(5, Stored(Keys::Winner) == 1 ? bottom : top);
}

// The way on.

void DanceScene::OnFrame() {
    if (!hasResult_) return;
    bar->fillAmount = bar->fillAmount + Time().FrameTime() / duration;
    const Input& input = *Input::Current;
    bool isTapped = input.Pressed() && !TapTargetAt(input.Position());
    // This is the way on after a loss, where the tournament card stays hidden.
    if (isTapped && bar->fillAmount >= 1 && !tournamentInfo->ActiveSelf()) StartRoutine(Continue());
    if (!moveIndicator) return;
    Transform& sign = playerIndicator->transform;
    sign.SetPosition(MoveTowards(sign.Position(), indicatorTarget_, indicatorSpeed * Time().FrameTime()));
    if (isTapped) StartRoutine(LoadScene(false));
}

Routine DanceScene::Continue() { co_await Scenes::Load(nextScene); }

Routine DanceScene::LoadScene(bool bonus) {
    Trigger(transition, "transition");
    co_await Seconds(0.25);
    co_await Scenes::Load(bonus && Scenes::Has(bonusScene) ? bonusScene : nextScene);
}

}
