// Whole matches on one phone, without a scene: the simulation, the session and a bot on each side.

#include "game/match/bot/BotPlay.h"
#include "tests/game/match/LocalMatch.h"

using namespace engine;
using namespace match;

namespace {

/// Stands for the scene and its player: sends both sides home after a point, and swings at all that comes near.
class Swinger : public Component {
public:
    void OnFrame() override {
        auto* session = (*NetworkManager::Instance).Get();
        // Once the match is completed matchInProgress is cleared, and this line then keeps the
        // player from swinging on.
        if (!session || !session->game || !session->game->matchInProgress) return;
        GameInstance& game = *session->game;
        for (bool near : {true, false}) {
            game.Side(near).allowMovement = true;
            // A side that still moves isn't made ready yet; it gets another chance in each later
            // frame.
            if (!game.Side(near).ready && !game.Side(near).moving) game.Side(near).Ready();
        }
        // He swings in two cases: to serve an unserved ball when it is his turn, or to return one
        // in range that he wasn't the last to hit.
        bool serves = game.ball->ballState == BallState::UNSERVED && game.player->serving;
        float distance;
        bool reaches = !game.ball->playerHit && game.player->IsInRange(distance);
        if (!serves && !reaches) return;
        Vec3 from = serves ? game.player->ballHitPosition() : game.ball->position;
        // A ball at a height of 0.4 is struck from 1, while a higher one is struck where it is.
        from.y = std::max(from.y, 1.0f);
        // The opponent's half lies at negative z. The sideways part is drawn for each shot, so the
        // rallies vary with the seed.
        Vec3 aim(Chance().Range(-2.0f, 2.0f), 0, -6);
        session->HitBallNew(game.player->position, from, {from, from + aim}, 0.3f, serves ? 1.4f : 1.5f, true,
                            game.ball->ballTime, game.player->inaccuracy, false);
    }
};

struct BotMatch : LocalMatch {
    Ref<BotPlay> bot;
    std::optional<bool> won;
    Subscription ended;

    explicit BotMatch(uint64_t seed) {
        // This comes before the bot is made and the match starts, so that their draws already
        // follow the seed.
        app.random = std::make_unique<SeededRandom>(seed);
        for (bool near : {true, false}) {
            auto& stats = game->Side(near).characterModelInfoData;
            stats.Mobility = stats.Power = stats.Accuracy = stats.Crit = stats.Stamina = 35;
        }
        bot = SceneObject::Make()->Add<BotPlay>();
        bot->botConfig = character::BotConfig{.minBotHitDelay = 0.05f,
                                              .maxBotHitDelay = 0.1f,
                                              .swipeTimeMin = 0.2f,
                                              .swipeTimeMax = 0.35f,
                                              .LROuterEdge = 0.8f,
                                              .FBOuterEdge = 0.6f,
                                              .chanceToNotSwing = 0.1f};
        SceneObject::Make()->Add<Swinger>();
        // won stays empty until the match is decided, which is what keeps the loop in Play going.
        ended = game->OnGameCompleted.Add([this](bool p1Win, bool) {
            won = p1Win;
            game->matchInProgress = false;
        });
        game->StartMatch();
    }

    std::string Play() {
        std::string points;
        // The limit is 54,000 frames or 900 seconds of play, so a match that never ends leaves won
        // empty instead of hanging the test.
        for (int frame = 0; frame < 60 * 900 && !won; ++frame) {
            app.Step(1.0 / 60);
            float distance;
            // No scene tells the bot when to act, so it is told here, after each step and from the
            // state which that step has left.
            if (game->ball->playerHit && game->opponent->IsInRange(distance)) bot->OnBallReached();
            if (game->ball->ballState == BallState::UNSERVED && game->opponent->serving) bot->BotServe();
            std::string score = fmt::format("{}:{} ", game->player->points(), game->opponent->points());
            // A score is added only when it changes, so the text reads like "0:0 1:0 1:1 " and two
            // matches can be compared point by point.
            if (!points.ends_with(score)) points += score;
        }
        return points;
    }
};

}

TEST(BotMatch, IsPlayedToItsEndAndTheSameSeedGivesTheSamePoints) {
    std::string first = BotMatch(3).Play();
    EXPECT_EQ(first, BotMatch(3).Play());
    EXPECT_NE(first, BotMatch(4).Play());
    BotMatch match(5);
    std::string points = match.Play();
    ASSERT_TRUE(match.won) << points;
    int mine = match.game->player->points(), theirs = match.game->opponent->points();
    // The winner needs at least 7 points and a lead of 2: 7:5 and 9:7 pass, 7:6 doesn't.
    EXPECT_GE(std::max(mine, theirs), 7) << points;
    EXPECT_GE(std::abs(mine - theirs), 2) << points;
}

TEST(Bot, LobsOnlyWhenItChoosesTo) {
    BotMatch match(1);
    match.game->player->position = {0, 0, 5};
    match.app.random = std::make_unique<ScriptedRandom>(std::vector{0.5});
    auto returns = [&](float chanceToLob) {
        BallStatus& ball = *match.game->ball;
        match.bot->botConfig->hitLobShot = chanceToLob;
        match.game->serving = false;
        ball.ballState = BallState::INPLAY;
        ball.playerHit = true;
        match.bot->OnBallReached();
        // The bot's longest delay is 0.1 seconds, so after 0.2 it must have struck, and playerHit
        // has to be false again.
        match.app.Run(0.2);
        EXPECT_FALSE(ball.playerHit);
        return ball.lobShot;
    };
    EXPECT_TRUE(returns(1));
    match.app.Run(1);
    EXPECT_FALSE(returns(0));
}
