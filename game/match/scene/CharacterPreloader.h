#pragma once

#include <string>
#include <vector>

#include "engine/object/Object.h"
#include "game/Namespaces.h"
#include "game/core/startup/IBackgroundTaskExecutor.h"

namespace character {
struct CharacterModelOption;
struct CharacterModelOptions;
}

namespace match {

/// Downloads champ models while the app starts: those that the remote settings name, else as many as they say. It
/// reports when all downloads have ended, well or badly.
class CharacterPreloader : public splash::IBackgroundTaskExecutor, public Object {
public:
    static constexpr const char* DEFAULT_CHARACTER = "Darize Girl";

    Routine Execute(Completion OnComplete) override;
    float GetProgress() const override;
    std::string GetProcessInfo() const override { return "Downloading characters"; }

private:
    using Models = std::vector<character::CharacterModelOption*>;
    /// The default champ first.
    Models ChooseModels(character::CharacterModelOptions& options);
    Routine Download(std::string name, std::shared_ptr<Operation> download);

    int maxCharactersToPreload_ = 1;
    int downloadCount_ = 0;
};

}
