/*
 * Fetches champ models in the background during startup and reports progress as it goes. Execute
 * loads the list of options, lets ChooseModels order them and set the limit, starts the downloads
 * side by side and then waits for them all. Each Download raises the shared counter that
 * GetProgress divides by the limit.
 */
#include "game/match/scene/CharacterPreloader.h"

#include "engine/text/Strings.h"
#include "game/character/model/References.h"
#include "game/core/remoteconfig/GameServices.h"

namespace match {

namespace {

constexpr const char* Tag = "CharacterPreloader";

bool IsDefault(const character::CharacterModelOption& option) {
    return Contains(option.Name, CharacterPreloader::DEFAULT_CHARACTER);
}

}

Routine CharacterPreloader::Execute(Completion OnComplete) {
    CustomLogger::Log(Tag, "Downloading character model option");
    Ref<character::References> references = *character::References::Instance;
    if (references) co_await references->characterModels.Load();
    // Without references or options nothing is downloaded, yet OnComplete still gets true, so
    // startup goes on.
    character::CharacterModelOptions* options = references ? references->characterModels.Asset() : nullptr;

    std::vector<Running> downloads;
    if (options) {
        Models models = ChooseModels(*options);
        CustomLogger::Log(Tag, Fill("Max characters to preload: {0}", maxCharactersToPreload_));
        for (character::CharacterModelOption* option : models) {
            // Counts downloads begun, not options seen: with a limit of 2 and the default champ
            // already loaded, the next two unloaded ones are fetched.
            if (std::ssize(downloads) >= maxCharactersToPreload_) break;
            if (option->ModelAsset.IsLoaded()) continue;
            CustomLogger::Log(Tag, "Downloading asset for " + option->Name);
            downloads.push_back(StartPersistent(Download(option->Name, option->ModelAsset.Load())));
        }
    }
    for (const Running& download : downloads) co_await download;
    CustomLogger::Log(Tag, Fill("Downloaded {0} character models.", downloadCount_));
    OnComplete(true);
}

CharacterPreloader::Models CharacterPreloader::ChooseModels(character::CharacterModelOptions& options) {
    Models models;
    for (auto& option : options.ModelOptions)
        if (IsDefault(option)) models.push_back(&option);

    const IRemoteConfigService& settings = GameServices::RemoteConfig();
    maxCharactersToPreload_ = settings.GetInt("max_characters_to_preload", 1);
    std::string names = settings.GetString("characters_to_preload");
    // No names: the default comes first, then the rest in list order, and the limit from the
    // settings cuts the list.
    if (names.empty()) {
        for (auto& option : options.ModelOptions)
            if (!IsDefault(option)) models.push_back(&option);
        return models;
    }
    CustomLogger::Log(Tag, "Characters to preload: " + names);
    for (const std::string& name : Split(names, ",")) {
        auto found = std::ranges::find_if(
            options.ModelOptions, [&](const auto& option) { return EqualsIgnoreCase(option.Name, Trim(name)); });
        // Unknown names are skipped, and so are repeated ones, such as the default champ, which is
        // in the list already.
        if (found != options.ModelOptions.end() && !std::ranges::count(models, &*found)) models.push_back(&*found);
    }
    // Named champs override the limit from the settings: the default plus two found names make it
    // 3.
    maxCharactersToPreload_ = static_cast<int>(models.size());
    return models;
}

Routine CharacterPreloader::Download(std::string name, std::shared_ptr<Operation> download) {
    co_await download;
    CustomLogger::Log(Tag, (download->Succeeded() ? "Download completed: " : "Unable to download ") + name);
    // Failures count too, or the progress would stall at a champ that cannot be fetched.
    ++downloadCount_;
}

float CharacterPreloader::GetProgress() const {
    return static_cast<float>(downloadCount_) / static_cast<float>(std::max(maxCharactersToPreload_, 1));
}

}
