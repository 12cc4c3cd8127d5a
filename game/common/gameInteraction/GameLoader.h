#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <set>
#include <string>

#include "engine/routine/Operation.h"
#include "game/common/gameInteraction/PellmarGameState.h"
#include "game/common/lifetime/Singleton.h"

namespace gameInteraction {

/// Downloads the content of embedded games, and opens their scenes in place of all others. What comes of it goes to
/// the listener as messages. Of several games to open only the one asked for last is; the others are told cancelled.
class GameLoader : public common::Singleton<GameLoader> {
public:
    engine::Ref<IPellmarGameStateListener> pellmarGameStateListener;
    /// A game is being opened.
    static inline engine::Global<bool> IsSceneLoading;

    void Init(engine::Ref<IPellmarGameStateListener> listener) { pellmarGameStateListener = listener; }
    /// Opens the game's scene.
    void InitGame(const PellmarGameData& gameData);
    /// The catalogue, what the scene needs, then each label.
    void DownloadGame(const PellmarGameData& gameData);

    /// Where to load a catalogue from. Its files' load path is set along with it.
    engine::Task<std::string> GetCatalogLocation(std::string assetLocation);
    /// Whether it ships with the app.
    engine::Task<bool> IsALocalCatalog(std::string assetLocation);

private:
    using Message = PellmarGameState::Message;
    using ProgressMessage = std::function<Message(const PellmarGameData&, float, uint32_t)>;

    void LoadCatalog();
    void LoadScene();
    engine::Routine Open(PellmarGameData gameData);
    engine::Routine OpenScene(engine::Text sceneAddress);
    engine::Routine Download(PellmarGameData gameData);
    /// Answers why it failed, or an empty text.
    engine::Task<std::string> FetchCatalog(std::string assetLocation);
    engine::Task<bool> FetchContent(std::string key, PellmarGameData gameData, ProgressMessage message, int64_t start);
    engine::Routine ReportProgress(std::shared_ptr<engine::Operation> download, PellmarGameData gameData,
                                   ProgressMessage message);
    void Report(const Message& message);

    std::deque<PellmarGameData> catalogToLoadQ;
    std::deque<engine::Text> sceneToLoadQ;
    std::set<std::string> loadedCatlogs;
    bool loadingCatalog = false;
    bool loadingScene = false;
};

}
