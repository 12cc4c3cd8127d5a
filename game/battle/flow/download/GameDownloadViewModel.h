#pragma once

#include <memory>
#include <string>

#include "engine/render/Sprite.h"
#include "game/battle/gameplay/bridge/EmbeddedGameDownloadHandler.h"
#include "game/common/threading/Observable.h"

namespace battle {

/// Hears how the download step ended.
class IAssetsDownloadClosure {
public:
    virtual ~IAssetsDownloadClosure() = default;
    virtual void OnAssetsDownloadNext() = 0;
    virtual void HandleClose() = 0;
};

/// Downloads a game's content, from the moment it is made. After a failure the player can only close it.
class GameDownloadViewModel : public Object, public IEmbeddedGameDownloadStatusListener {
public:
    using State = gameInteraction::IPellmarGameState;

    /// May lie outside 0 to 1.
    Observable<float> progress{0.07f};
    Observable<std::string> statusMessage{"Downloading your game..."};

    GameDownloadViewModel(std::shared_ptr<gameContent::GameData> gameData, Ref<IAssetsDownloadClosure> closure);

    /// None when the game has no banner.
    Text GameBannerUrlString() const;
    std::shared_ptr<Sprite> GameBackgroundImage() const;
    void OnCloseClicked();

    void OnDownloadProgress(const State& state) override;
    void OnDownloadComplete(const State& state) override;
    void OnDownloadFail(const State& state) override;

private:
    std::shared_ptr<gameContent::GameData> gameData_;
    Ref<IAssetsDownloadClosure> closure_;
    std::shared_ptr<EmbeddedGameDownloadHandler> downloadHandler_;
};

}
