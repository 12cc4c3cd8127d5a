/*
 * Runs the search for an opponent on the whole app and checks what the screen shows and which way
 * it leaves. Begin opens the panel on a new session for an event given as JSON, and Answer plays
 * the server by pushing a response to the player's matchmaking item. The outcome is then read from
 * the shown texts, the champs in the scroller, the shared character data and what SearchEnd has
 * heard. BotOpponent's choice of a bot is checked by itself at the end.
 */
#include "game/battle/matchmaking/scripts/MatchMakingPanel.h"

#include "engine/device/Device.h"
#include "game/authentication/UserService.h"
#include "game/battle/flow/BattleSession.h"
#include "game/battle/flow/BattleUtility.h"
#include "game/battle/matchmaking/scripts/BotOpponent.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/MatchMakingCharacterConfig.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/utilities/Utility.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/match/scene/GameManager.h"
#include "game/match/scene/PellmarRalvanto.h"
#include "game/messaging/LSMessageService.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/widgets/LoadingScreen.h"
#include "tests/game/battle/matchmaking/SearchEnd.h"
#include "tests/support/TestPhone.h"

namespace battle::scripts {
namespace {

using namespace testing;
using authentication::LeanUser;
using character::CharacterDataHandler;
using character::Item;
using engine::Ref;
using match::PellmarRalvanto;

// The search lasts 4 seconds. That must stay the only digit 4 in the text, because one test
// replaces it to get a longer search.
constexpr const char* Cup = R"({"id": 7, "displayName": "Sunrise Cup", "matchMakingTime": 4, "playerCountToRewardList":
    {"2": [{"virtualRewards": [{"amount": 180, "currencyType": "COIN"}]}]}})";
constexpr const char* GrandBattle = R"({"id": 7, "displayName": "The Grand Midsummer Masters Invitational",
    "gameIdToGameDataMap": {"ralvanto": {"gameSpecificParams": "{\"BattleMatchData\": {}}"}},
    "playerCountToRewardList": {"2": [{"realReward":
        {"winningAmount": {"amount": 2500000, "currency": "USD"}, "bonusAmount": {"amount": 0.5}}}]}})";

class MatchMakingScreen : public Test {
protected:
    MatchMakingScreen() { phone.LaunchSignedIn(); }

    void Begin(const std::string& event = Cup) {
        auto game = gameContent::StaticDataUseCase::Instance()->GameData();
        game->selectedGameModeData = game->gameModeDataList.front();
        session =
            std::make_shared<BattleSession>(FromJson<std::shared_ptr<gameContent::BattleEvent>>(event), game, nullptr);
        LoadingScreen::ShowMmLoading(false);
        PanelManager::ShowContentPanel<MatchMakingPanel>(
            PanelType::MatchMakingPanel, true, {}, PanelManager::LastSibling, [&](Ref<MatchMakingPanel> shown) {
                // The view model is set as the panel is shown, and `panel` is kept for the checks.
                // The run below gives the search time to appear.
                panel = shown;
                panel->SetViewModel(std::make_shared<VoMatchMakingViewModel>(
                    game, session, messaging::LSMessageService::Instance(), end));
            });
        phone.Run(1.3);
    }
    static LeanUser Player(const std::string& name, const Item& champ, int level = 0) {
        LeanUser player;
        player.UserId = "id of " + name;
        player.UserName = name;
        player.GameLevel = level;
        // The champ is packed as JSON inside a JSON string. Without a champ the field stays as it
        // is by default, which stands for a player who sends none.
        if (champ) player.CustomGameData = WriteJson(character::MatchMakingCharacterConfig{WriteJson(*champ)});
        return player;
    }
    // A copy, so that tests can change its id and traits without touching the shared list.
    static Item OtherChamp() { return (*CharacterDataHandler::CharactersInfo)->back()->Clone(); }
    void Answer(MMCommandType command, std::vector<LeanUser> players = {}) {
        // The own player comes first in the answer, ahead of the opponents that a test names.
        players.insert(players.begin(), *session->selfLeanModel);
        MatchmakingResponse<MatchFoundResponse> answer{command, {{.players = players, .botOutcome = "WIN"}}};
        phone.Stream().Push(BattleUtility::GetMatchmakingSubscriptionItem(session->pvpGameId, session->selfUserId),
                            WriteJson(answer));
        phone.Run(0.3);
    }
    size_t ChampsShown() const {
        return panel->matchMakingCharacters->scroller->GetAllInChildren<character::CharacterModel>().size();
    }

    TestPhone phone;
    std::shared_ptr<SearchEnd> end = std::make_shared<SearchEnd>();
    std::shared_ptr<BattleSession> session;
    Ref<MatchMakingPanel> panel;
};

TEST_F(MatchMakingScreen, RevealsTheBotThatWillPlayAndHoldsTheMatchForItsMove) {
    ReaderWriter::SetInt(RotatingTips::TIPS_INDEX_KEY, 5);
    // Makes the search last 30 seconds, so that it does not fail while the tips are watched.
    Begin(Replace(Cup, "4", "30"));
    EXPECT_THAT(ShownTexts(), IsSupersetOf({"Sunrise Cup", "180", "SEARCHING", "A faster swipe makes a harder shot."}));
    EXPECT_EQ(ChampsShown(), 1u);
    phone.Run(0.3);
    ExpectNoScreenFaults("matchmaking-searching");
    phone.Run(2);
    // Counting on from 5, the stored index now reads 1, so the tips have started over.
    EXPECT_EQ(ReaderWriter::GetInt(RotatingTips::TIPS_INDEX_KEY), 1);

    const character::BotConfig bot = (*CharacterDataHandler::BotConfig)->Config.back();
    // The level carries the bot's id in its thousands: for an id of 13 it is 1'014'001 minus
    // 1'000, that is 1'013'001. The tag in the name must not reach the screen.
    Answer(MMCommandType::MATCH_FOUND, {Player("<size=900>Robo", OtherChamp(), 1'000'001 + 1000 * bot.id)});
    EXPECT_THAT(end->heard, ElementsAre("next"));
    EXPECT_EQ(match::GameManager::Instance->botID, bot.id);
    Item opponent = *CharacterDataHandler::OpponentCharacter;
    ASSERT_TRUE(opponent);
    EXPECT_EQ(opponent->Name(), OtherChamp()->Name());
    // The grade comes from the bot's configuration, while the name above is that of the champ it
    // was sent with.
    EXPECT_EQ(opponent->grade, bot.Grade);
    EXPECT_EQ(opponent->MatchBotOutCome, "WIN");
    EXPECT_EQ(panel->matchProfileEntities[1]->nameText->text, "Robo");
    EXPECT_EQ(ChampsShown(), 2u);

    // Its move takes 2.5 seconds.
    PanelManager::HidePanel(PanelType::MatchMakingPanel);
    // Hiding is asked for at once, but the match is held until the reveal is over. With the 0.3
    // seconds spent in Answer the checks stand at 3.2 and 3.7 seconds.
    phone.Run(2.9);
    EXPECT_FALSE(*PellmarRalvanto::MatchmakingRevealComplete);
    phone.Run(0.5);
    EXPECT_TRUE(*PellmarRalvanto::MatchmakingRevealComplete);
    EXPECT_FALSE(panel->Owner().ActiveSelf());

    Begin();
    // A new search has to reset the flag, or the next match would not be held. The former
    // opponent's champ and texts must be gone too.
    EXPECT_FALSE(*PellmarRalvanto::MatchmakingRevealComplete);
    EXPECT_EQ(ChampsShown(), 1u);
    EXPECT_THAT(ShownTexts(), Not(AnyOf(Contains("VS"), Contains("Robo"), Contains("Found a Worthy Opponent"))));
}

TEST_F(MatchMakingScreen, FollowsTheWaitForAPersonWhoThenFailsToConnect) {
    // Makes this a player who is no longer new. The missing × below is then due to the match that
    // was found and not to a first game.
    Utility::SetFueMatchCompleted();
    Begin(GrandBattle);
    Answer(MMCommandType::MATCH_FOUND, {Player("Bartholomew_the_Unbeatable_99", OtherChamp())});
    // Once an opponent is found, going back has no effect: the end hears "next" and no "closed".
    phone.PressBack();
    EXPECT_FALSE(ButtonReading("×"));
    EXPECT_THAT(end->heard, ElementsAre("next"));
    phone.Run(0.6);
    ExpectNoScreenFaults("matchmaking-found");
    EXPECT_THAT(ShownTexts(), IsSupersetOf({"Found a Worthy Opponent", "Connecting…", "VS", "$2500000.5"}));
    EXPECT_TRUE(panel->battleBG->ActiveSelf());

    panel->UpdateToWaitingMessage();
    phone.WaitForText("Waiting for opponent…");
    panel->UpdateWaitCountDown();
    phone.Run(0.1);
    // The first call does not bring 19 on the screen; from the second on the number shows,
    // beginning with 18.
    EXPECT_FALSE(phone.Shows("19"));
    panel->UpdateWaitCountDown();
    phone.WaitForText("18");
    ExpectNoScreenFaults("matchmaking-waiting");
    Device::Current->reachability = Reachability::NotReachable;
    panel->UpdateWaitCountDown();
    phone.WaitForText("Internet Disconnected");
    // Put back before the search starts again, so that the lost internet affects the countdown
    // alone.
    Device::Current->reachability = Reachability::LocalNetwork;

    panel->StopWaitCountDown();
    // Only the own player is handed over, so the opponent's champ must leave both the shared data
    // and the scroller.
    panel->StartMatchMaking({*session->selfLeanModel}, 2);
    ExpectNoScreenFaults("matchmaking-again");
    EXPECT_FALSE(*CharacterDataHandler::OpponentCharacter);
    ASSERT_EQ(ChampsShown(), 1u);
    // A count of one would also hold if the wrong champ had been removed. The position tells which
    // of them is left.
    EXPECT_GT(panel->matchMakingCharacters->scroller->Child(0)->transform.LocalPosition().x, 0) << "the own one stays";
}

TEST_F(MatchMakingScreen, ChoosesTheOpponentsChamp) {
    phone.Expect("Couldn't parse Secret...");
    Item own = *CharacterDataHandler::SelectedCharacter, open = OtherChamp(), secret = OtherChamp(),
         huge = OtherChamp();
    open->characterId = "open";
    secret->characterId = "secret";
    for (auto& trait : secret->CharacterConfig()->traits)
        if (trait.name == "Style") trait.value = "Secret...";
    huge->characterId = std::string(100'000, 'x');
    LeanUser broken = Player("broken", nullptr);
    broken.CustomGameData = R"({"character": "{\"id\": 1}"})";
    // A single opponent's champ is taken even if it is secret. Among several, an open one goes
    // before a secret one. In the last two cases, where players come without a champ or with one
    // that is broken or has an id of 100,000 letters, the choice falls on a twin of the own champ.
    const std::pair<std::vector<LeanUser>, Text> cases[] = {
        {{Player("a", secret)}, "secret"},
        {{Player("a", open), Player("b", secret)}, "open"},
        {{Player("a", secret), Player("b", nullptr)}, own->characterId},
        {{broken, Player("b", huge), Player("c", nullptr), Player("d", nullptr), Player("e", nullptr)},
         own->characterId}};
    for (const auto& [players, champ] : cases) {
        Begin();
        Answer(MMCommandType::MATCH_FOUND, players);
        EXPECT_EQ((*CharacterDataHandler::OpponentCharacter)->characterId, champ);
    }
    // Each answer carries the outcome "WIN" for the opponent. If the twin were the same object as
    // the own champ, the mark would show up here.
    EXPECT_TRUE(own->MatchBotOutCome.IsEmpty()) << "its twin is a copy";
}

TEST_F(MatchMakingScreen, ANewPlayerCanLeaveOnlyAfterAFailure) {
    Begin();
    EXPECT_FALSE(ButtonReading("×"));
    // Has no effect during a new player's search. The failure then comes from the event's 4
    // seconds running out.
    phone.PressBack();
    phone.WaitForText("Unable to Find an Opponent");
    ExpectNoScreenFaults("matchmaking-failed");
    EXPECT_TRUE(phone.Shows("Not Found"));
    // The failed search alone has ended the player's time as a new one; no match was played.
    EXPECT_TRUE(Utility::IsFueMatchCompleted());

    phone.Tap("Try Again");
    phone.WaitForText("SEARCHING");
    EXPECT_THAT(ShownTexts(), AllOf(Contains("TIP"), Not(Contains("Try Again"))));
    Answer(MMCommandType::EVENT_LIMIT_REACHED);
    ExpectNoScreenFaults("matchmaking-limit");
    // Trying again could not help against the limit, so the button is missing, unlike after a
    // search that ran out of time.
    EXPECT_THAT(ShownTexts(), AllOf(Contains("Max entries for event reached"), Not(Contains("Try Again"))));
    EXPECT_THAT(end->heard, IsEmpty());
    phone.Tap("×");
    EXPECT_THAT(end->heard, ElementsAre("closed"));
}

TEST_F(MatchMakingScreen, AnAsyncMatchShowsItsOpponentIfThereIsOne) {
    constexpr const char* async = R"({"id": 7, "displayName": "Any Time", "isAsyncEnabled": true})";
    Begin(async);
    // Sent without an opponent, so the own champ stays alone. ASYNC_MATCH_FOUND below brings one,
    // and a second champ with it.
    Answer(MMCommandType::PLAY_ASYNC);
    ExpectNoScreenFaults("matchmaking-async");
    EXPECT_TRUE(phone.Shows("Play now while we find an opponent of similar skill"));
    EXPECT_EQ(ChampsShown(), 1u);
    Begin(async);
    Answer(MMCommandType::ASYNC_MATCH_FOUND, {Player("Ann", OtherChamp())});
    EXPECT_EQ(ChampsShown(), 2u);
}

TEST_F(MatchMakingScreen, ATournamentShowsItOnlyToTellOfAFailure) {
    Begin(R"({"id": 7, "matchMakingTime": 2, "isAsyncEnabled": true, "forcedAsyncPlayerCount": 5})");
    // The forced player count makes this a tournament. Its search runs with the panel hidden, and
    // the panel comes up only when the 2 seconds have passed without success.
    EXPECT_FALSE(panel->Owner().ActiveSelf());
    phone.WaitForText("Unable to Find an Opponent");
    phone.PressBack();
    EXPECT_THAT(end->heard, ElementsAre("closed"));
}

TEST(BotOpponent, EveryLevelLeadsToABot) {
    TestApp app;
    app.Expect("GameLevel value");
    CharacterDataHandler::BotConfig = std::make_shared<character::BotConfigOptions>(
        character::BotConfigOptions{{{.id = 12, .difficultyLevel = 1}, {.id = 13, .difficultyLevel = 2}}});
    // A draw out of two takes the first.
    const std::pair<std::optional<int>, int> cases[] = {{1'013'345, 13}, {1'999'001, 12}, {2, 13},           {3, 13},
                                                        {0, 12},         {500, 12},       {std::nullopt, 12}};
    // Above a million the thousands name the bot: 1'013'345 gives 13, and the 345 plays no part.
    // 1'999'001 names bot 999, which is not in the list, so a bot is drawn instead. A level of 2
    // matches the difficulty of bot 13, and a missing level still leads to a bot.
    for (auto [level, id] : cases) EXPECT_EQ(BotOpponent::ChooseConfig(level, false)->id, id) << level.value_or(-1);
    // Without a list of bots the choice comes back empty, so callers have to check it. This also
    // clears the shared value set above.
    CharacterDataHandler::BotConfig = nullptr;
    EXPECT_FALSE(BotOpponent::ChooseConfig(2, false));
}

}
}
