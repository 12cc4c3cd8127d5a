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

#define FEATURE_NAMESPACE(name) \
    namespace name {            \
    using namespace engine;     \
    using namespace common;     \
    using namespace core;       \
    using namespace bi;         \
    }

FEATURE_NAMESPACE(api)
FEATURE_NAMESPACE(authentication)
FEATURE_NAMESPACE(battle)
FEATURE_NAMESPACE(character)
FEATURE_NAMESPACE(gameContent)
FEATURE_NAMESPACE(gameInteraction)
FEATURE_NAMESPACE(gear)
FEATURE_NAMESPACE(match)
FEATURE_NAMESPACE(messaging)
FEATURE_NAMESPACE(splash)
FEATURE_NAMESPACE(ui)

#undef FEATURE_NAMESPACE
