#pragma once

#include <memory>

#include "engine/object/Ref.h"
#include "game/Namespaces.h"
#include "game/common/gameInteraction/IPellmarGameState.h"

namespace gameContent {
struct GameData;
}

namespace battle {

/// Follows the download of a game. Each state carries a `GameDownloadState`.
class IEmbeddedGameDownloadStatusListener {
public:
    virtual ~IEmbeddedGameDownloadStatusListener() = default;
    virtual void OnDownloadProgress(const gameInteraction::IPellmarGameState& state) = 0;
    virtual void OnDownloadComplete(const gameInteraction::IPellmarGameState& state) = 0;
    virtual void OnDownloadFail(const gameInteraction::IPellmarGameState& state) = 0;
};

class IEmbeddedGameDownloadListener : public IEmbeddedGameDownloadStatusListener {
public:
    virtual void OnAlreadyDownloaded(const gameInteraction::IPellmarGameState& state) = 0;
};

/// One download of a game's content. The one that was started last hears how it goes, as long as somebody holds it.
class EmbeddedGameDownloadHandler : public Object, public IEmbeddedGameDownloadListener {
public:
    using State = gameInteraction::IPellmarGameState;

    EmbeddedGameDownloadHandler(std::shared_ptr<gameContent::GameData> gameData,
                                Ref<IEmbeddedGameDownloadStatusListener> listener)
        : gameData(std::move(gameData)), downloadStatusListener(listener) {}

    /// Does nothing for a game without content.
    void StartDownload();
    void OnGameDownloadComplete(const std::string& /*name*/) { RemoveListeners(); }
    void RemoveListeners();

    void OnAlreadyDownloaded(const State& state) override { OnDownloadComplete(state); }
    void OnDownloadProgress(const State& state) override;
    void OnDownloadComplete(const State& state) override;
    void OnDownloadFail(const State& state) override;

private:
    void Tell(void (IEmbeddedGameDownloadStatusListener::*news)(const State&), const State& state);

    std::shared_ptr<gameContent::GameData> gameData;
    Ref<IEmbeddedGameDownloadStatusListener> downloadStatusListener;
};

}
