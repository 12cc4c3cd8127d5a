#pragma once

#include "engine/app/Random.h"
#include "game/backend/LocalBackend.h"
#include "tests/support/TestApp.h"

/// A back end for one test, in a folder of its own. It starts at once: all tests share their RSA keys. Make it after
/// the phone, whose time it takes. `Connect()` replaces that phone's scripted `web`.
class TestBackend : private engine::TestFolder, public backend::LocalBackend {
public:
    explicit TestBackend(backend::Rules rules = {})
        : LocalBackend(path, {.keyFolder = "build/test-keys", .rules = std::move(rules)}) {
        GetApp().random = std::make_unique<engine::SeededRandom>(4);
    }

    const std::string& Folder() const { return path; }
};
