#pragma once

#include <string>

#include "engine/object/Object.h"
#include "game/Namespaces.h"
#include "game/splash/IBackgroundTaskExecutor.h"

namespace match {

/// Fetches the signed-in user's champs while the app starts. It reports once: without a network only when a retry has
/// ended.
class RalvantoCharacterInfoFetchTask : public splash::IBackgroundTaskExecutor, public Object {
public:
    Routine Execute(Completion OnComplete) override;
    float GetProgress() const override { return 0; }
    std::string GetProcessInfo() const override { return ""; }
    void Retry(Completion OnComplete);

private:
    void OnAnswer(int64_t code, const Completion& OnComplete);
};

}
