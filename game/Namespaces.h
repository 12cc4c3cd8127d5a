/*
 * Declares the game's namespaces and stacks them with using-directives: `common` sees `engine`,
 * `core` sees those two, `bi` adds `core`, `ui` adds `bi`, and a feature sees all five. The
 * directives hold wherever a namespace is opened again after this header, so the sources need not
 * repeat them.
 */
#pragma once

namespace engine {}

namespace common {
using namespace engine;
}

namespace core {
using namespace engine;
using namespace common;
}

// Every feature reports to analytics.
namespace bi {
using namespace engine;
using namespace common;
using namespace core;
}

// Nearly every feature has screens.
namespace ui {
using namespace engine;
using namespace common;
using namespace core;
using namespace bi;
}

// Features do not see one another: code in `ads` has to write `spinner::SpinnerAds` in full. A
// name that two of the five layers declare is ambiguous in a feature that uses it unqualified.
#define FEATURE_NAMESPACE(name) \
    namespace name {            \
    using namespace engine;     \
    using namespace common;     \
    using namespace core;       \
    using namespace bi;         \
    using namespace ui;         \
    }

// A folder of `game/` compiles only with its name here, and a new name recompiles the whole game.
FEATURE_NAMESPACE(ads)
FEATURE_NAMESPACE(api)
FEATURE_NAMESPACE(authentication)
FEATURE_NAMESPACE(backend)
FEATURE_NAMESPACE(battle)
FEATURE_NAMESPACE(battlepass)
FEATURE_NAMESPACE(challenges)
FEATURE_NAMESPACE(character)
FEATURE_NAMESPACE(fue)
FEATURE_NAMESPACE(gameContent)
FEATURE_NAMESPACE(gameInteraction)
FEATURE_NAMESPACE(gear)
FEATURE_NAMESPACE(inventory)
FEATURE_NAMESPACE(launchpad)
FEATURE_NAMESPACE(leaderboard)
FEATURE_NAMESPACE(liveops)
FEATURE_NAMESPACE(marketplace)
FEATURE_NAMESPACE(match)
FEATURE_NAMESPACE(messaging)
FEATURE_NAMESPACE(onboarding)
FEATURE_NAMESPACE(profile)
FEATURE_NAMESPACE(rewards)
FEATURE_NAMESPACE(settings)
FEATURE_NAMESPACE(shop)
FEATURE_NAMESPACE(spinner)
FEATURE_NAMESPACE(splash)
FEATURE_NAMESPACE(story)
FEATURE_NAMESPACE(tournament)
FEATURE_NAMESPACE(wallet_and_xp)

#undef FEATURE_NAMESPACE
