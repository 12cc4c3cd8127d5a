#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/scene/SceneObject.h"
#include "engine/ui/RawImage.h"
#include "game/common/images/AspectController.h"
#include "game/common/images/Gliffo.h"

namespace common {

/// Plays an animated picture in the raw image of its object.
class GliffoImage : public engine::Component {
public:
    enum class State { None, Loading, Ready, Playing, Pause };
    using GifTextures = std::vector<Gliffo::GifTexture>;

    /// The object's player, enabled; a new one when it has none.
    static engine::Ref<GliffoImage> Get(engine::Ref<engine::SceneObject> sceneObject, bool enableLog);
    using Component::Get;

    // The scene may set these.
    engine::Ref<engine::RawImage> m_rawImage;
    engine::Ref<AspectController> m_imgAspectCtrl;
    engine::Texture::Filter m_filterMode = engine::Texture::Filter::Point;
    engine::Texture::Wrap m_wrapMode = engine::Texture::Wrap::Clamp;
    /// Turns the object until the picture is there.
    bool m_rotateOnLoading = false;
    bool m_outputDebugLog = false;
    bool m_loadOnStart = false;
    /// A web address, or the name of a file that ships with the app.
    std::string m_loadOnStartUrl;

    /// Called once, when the next picture is there.
    std::function<void()> OnLoadedAction;
    State nowState = State::None;
    /// 0 or less plays for ever.
    int loopCount = 0;
    int width = 0;
    int height = 0;

    void Initalize(bool outputLog);
    /// Decodes and plays a GIF file.
    void UpdateGifTexture(engine::Bytes data, std::function<void()> OnLoadedAction);
    /// Without a list the picture could not be decoded. `canDestroyTextures`: they are this player's own.
    void UpdateTextureList(std::optional<GifTextures> gifTexList, int loopCount, int width, int height, bool autoPlay,
                           bool canDestroyTextures);
    void LoadFromUrl(const std::string& url);

    /// From the first frame.
    void Play();
    void Stop();
    /// Lets go of the frames.
    void Clear();

    void OnStart() override;
    void OnFrame() override;
    void OnDestroyed() override { Clear(); }

private:
    engine::Routine Decode(engine::Bytes data);
    void ShowFrame(size_t index);
    void ShowNextFrame();

    GifTextures m_gifTextureList;
    bool canDestroyTextures = true;
    double m_delayTime = 0;
    size_t m_gifTextureIndex = 0;
    int m_nowLoopCount = 0;
    engine::Running decoding_;
};

}
