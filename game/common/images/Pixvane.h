#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>

#include "engine/crypto/Bytes.h"
#include "engine/render/Renderer.h"
#include "engine/routine/Operation.h"
#include "engine/ui/Image.h"
#include "engine/ui/RawImage.h"
#include "game/common/images/PixvaneTextureTracker.h"

namespace common {

/// Downloads a picture and shows it. The file is kept on the device, so the next request needs no download; requests
/// for a picture that is on its way share one.
///
///     Pixvane::Get().load(url).into(icon).start();
class Pixvane : public engine::Component {
public:
    enum class RendererType { none, uiImage, renderer, rawImage };
    enum class FileType { texture, gif };
    using Texture = std::shared_ptr<engine::Texture>;

    /// A new loader, on an object of its own unless one is given. It removes itself when it is done.
    static Pixvane& Get(engine::Ref<engine::SceneObject> sceneObject = {});
    using Component::Get;

    Pixvane& load(std::string address);
    Pixvane& into(engine::Ref<engine::Image> image);
    Pixvane& into(engine::Ref<engine::Renderer> renderer);
    Pixvane& into(engine::Ref<engine::RawImage> rawImage);
    Pixvane& setFadeTime(float seconds);
    /// Off: the file goes when nobody waits for it any more.
    Pixvane& setCached(bool keep);
    Pixvane& setEnableLog(bool enable);
    Pixvane& setLoadingPlaceholder(Texture texture);
    Pixvane& setErrorPlaceholder(Texture texture);

    Pixvane& withStartAction(std::function<void()> action);
    Pixvane& withDownloadProgressChangedAction(std::function<void(int percent)> action);
    /// The file has come, or could not.
    Pixvane& withDownloadedAction(std::function<void()> action);
    /// The file's bytes; none when there is no file.
    Pixvane& withOnDownloadData(std::function<void(const engine::Bytes&)> action);
    /// The picture is shown.
    Pixvane& withLoadedAction(std::function<void()> action);
    Pixvane& withOnRawImageUpdated(std::function<void(engine::Ref<engine::RawImage>, Texture)> action);
    Pixvane& withErrorAction(std::function<void(const std::string&)> action);
    /// Well or badly.
    Pixvane& withEndAction(std::function<void(engine::Ref<PixvaneTextureTracker>)> action);

    void start();
    void OnDestroyed() override;

    int progress = 0;
    bool success = false;
    engine::Ref<PixvaneTextureTracker> textureTracker;

    static inline engine::Global<bool> ENABLE_GLOBAL_LOGS{[] { return true; }};
    static void ClearCache(const std::string& url);
    static void ClearAllCachedFiles();

private:
    void Wait(const std::shared_ptr<engine::Operation>& download, bool isOwn);
    engine::Routine FollowProgress(std::shared_ptr<engine::Operation> download);
    void SetProgress(int percent);
    void CompleteDownload();

    void Apply(const engine::Bytes& file);
    engine::Routine PlayGif(engine::Bytes file);
    void Show(Texture texture);
    /// False when the target isn't there.
    bool PutIntoTarget(const Texture& texture);
    engine::Routine FadeIn();
    /// None when the target has no colour.
    std::optional<engine::Color> TargetColor() const;
    void SetTargetColor(engine::Color color);

    void EndLoaded();
    void Fail(const std::string& message);
    void Finish();
    /// Once for each request.
    void ReleaseFile();
    engine::Routine RemoveLater();

    Pixvane& SetTarget(RendererType type, engine::Ref<engine::Component> target);
    /// In the engine's log, when this request is logged.
    Pixvane& Say(std::string_view text);

    /// Downloads under way, by file name.
    static inline engine::Global<std::map<std::string, std::shared_ptr<engine::Operation>>> underProcessPixvanees;
    /// Requests by address. Those that want the file kept are never taken off, so it stays.
    static inline engine::Global<std::map<std::string, int>> imageCount;

    std::string url;
    std::string uniqueHash;
    FileType fileType = FileType::texture;
    RendererType rendererType = RendererType::none;
    engine::Ref<engine::SceneObject> targetObj;
    float fadeTime = 0;
    bool cached = true;
    bool enableLog = false;
    Texture loadingPlaceholder;
    Texture errorPlaceholder;
    engine::Running currentRoutine;

    std::function<void()> onStartAction;
    std::function<void(int)> onDownloadProgressChange;
    std::function<void()> onDownloadedAction;
    std::function<void(const engine::Bytes&)> onDownloadData;
    std::function<void()> OnLoadedAction;
    std::function<void(engine::Ref<engine::RawImage>, Texture)> onRawImageUpdated;
    std::function<void(const std::string&)> onErrorAction;
    std::function<void(engine::Ref<PixvaneTextureTracker>)> onEndAction;
};

}
