/*
 * Loads a picture from an address through a cache folder and puts it into an image, raw image or
 * renderer. The setters return the loader, so they can be chained ahead of start(), which uses the
 * cached file, joins a download already running for the address, or begins one. CompleteDownload
 * then reads the file and Apply hands GIFs to GliffoImage and unpacks other pictures in the
 * background. EndLoaded or Fail leads to Finish, after which the loader removes itself. Loaders
 * share the running downloads, the number of users of each address and the pictures now shown.
 */
#include "game/common/images/Pixvane.h"

#include "engine/app/Background.h"
#include "engine/crypto/Hash.h"
#include "engine/device/Device.h"
#include "engine/event/WhileAlive.h"
#include "engine/picture/Gif.h"
#include "engine/picture/Picture.h"
#include "engine/render/Sprite.h"
#include "engine/routine/Routines.h"
#include "engine/storage/DataFolder.h"
#include "engine/text/ToText.h"
#include "engine/web/Url.h"
#include "engine/web/WebClient.h"
#include "game/common/images/GliffoImage.h"

namespace common {

namespace {

constexpr const char* Folder = "pixvane";
constexpr const char* OwnObject = "Pixvane";
constexpr double SecondsToRemoval = 0.5;
constexpr const char* LoadingFailed = "Loading image file has been failed.";

// Names the cache file: a hash has a fixed length and no characters that a file name can't hold,
// whatever the address looks like.
std::string HashOf(std::string_view url) { return HexUpper(Md5(url)); }
std::string FileOf(const std::string& hash) { return Folder + ("/" + hash); }

std::string NameOf(const Ref<Component>& target) { return target ? target->Owner().name : "none"; }

template <class F, class... Args>
void Call(const F& action, Args&&... args) {
    if (action) action(std::forward<Args>(args)...);
}

/// In the cache. A failure is logged on request.
bool DeleteFile(const std::string& name, bool log) {
    try {
        Data().Delete(name);
        return true;
    } catch (const std::exception& error) {
        if (log) LogError("[Pixvane] Error while removing cached file: {}", error.what());
        return false;
    }
}

/// Pictures that something shows now, each by its address and its file's content: whoever wants the same one next
/// needn't unpack it.
class ShownPictures {
public:
    using Key = std::pair<std::string, size_t>;
    // The content is part of the key, so a file that has changed behind the same address is not
    // taken for the picture shown before.
    static Key KeyOf(const std::string& url, const Bytes& file) {
        return {url, std::hash<std::string_view>()({reinterpret_cast<const char*>(file.data()), file.size()})};
    }

    // The entries are weak and keep no texture alive; those whose texture has gone are dropped
    // here.
    void Add(const Key& key, const std::shared_ptr<Texture>& texture) {
        std::erase_if(shown_, [](const auto& entry) { return entry.second.expired(); });
        shown_.emplace(key, texture);
    }
    /// A texture of the caller's own; none when nothing shows the picture any more.
    std::shared_ptr<Texture> Copy(const Key& key) {
        // Several textures can share a key, and a destroyed one may still be held by a pointer,
        // hence both checks.
        for (auto [entry, end] = shown_.equal_range(key); entry != end; ++entry)
            if (auto texture = entry->second.lock(); texture && !texture->Destroyed()) {
                auto copy = std::make_shared<Texture>(texture->pixels);
                // Add may erase entries of this map, so the loop must not go on after it.
                Add(key, copy);
                return copy;
            }
        return nullptr;
    }

private:
    std::multimap<Key, std::weak_ptr<Texture>> shown_;
};

Global<ShownPictures> shownPictures;

/// None when the file is damaged.
std::shared_ptr<Texture> Unpack(const Bytes& file) {
    try {
        return std::make_shared<Texture>(DecodePicture(file));
    } catch (const PictureError&) {
        return nullptr;
    }
}

class PictureDownload : public Operation {
public:
    float Progress() const override {
        auto running = call.lock();
        return running ? running->Progress() : Operation::Progress();
    }
    // Weak because the call's answer handler holds this operation; a strong pointer back could
    // keep both alive for ever.
    std::weak_ptr<WebCall> call;
};

/// The file appears whole, and only when it holds a picture.
std::shared_ptr<Operation> DownloadPicture(const std::string& url, const std::string& file, bool isGif) {
    auto download = std::make_shared<PictureDownload>();
    // The decoded picture is thrown away; what counts is that a damaged file makes the decoder
    // throw before `true` is returned.
    auto check = [isGif](std::span<const uint8_t> bytes) {
        isGif ? void(DecodeGif(bytes)) : void(DecodePicture(bytes));
        return true;
    };
    download->call = Web().Send({.url = url, .saveTo = Data().PathOf(file), .checkFile = check},
                                [download](const WebResponse& answer) {
                                    answer.IsSuccess() ? download->Succeed() : download->Fail(answer.Failure());
                                });
    return download;
}

}

// ---- what is asked for

Pixvane& Pixvane::Get(Ref<SceneObject> sceneObject) {
    if (!sceneObject) sceneObject = SceneObject::Make(OwnObject);
    return *sceneObject->Add<Pixvane>();
}

Pixvane& Pixvane::Say(std::string_view text) {
    if (enableLog) LogLine("[Pixvane] {}", text);
    return *this;
}

Pixvane& Pixvane::load(std::string address) {
    url = std::move(address);
    return Say("Url set : " + url);
}
Pixvane& Pixvane::SetTarget(RendererType type, Ref<Component> target) {
    rendererType = type;
    targetObj = target ? Ref(&target->Owner()) : nullptr;
    return *this;
}
Pixvane& Pixvane::into(Ref<Image> image) {
    return SetTarget(RendererType::uiImage, image).Say("Target as UIImage set : " + NameOf(image));
}
Pixvane& Pixvane::into(Ref<Renderer> renderer) {
    return SetTarget(RendererType::renderer, renderer).Say("Target as Renderer set : " + NameOf(renderer));
}
Pixvane& Pixvane::into(Ref<RawImage> rawImage) { return SetTarget(RendererType::rawImage, rawImage); }
Pixvane& Pixvane::setFadeTime(float seconds) {
    fadeTime = seconds;
    return Say(fmt::format("Fading time set : {}", fadeTime));
}
Pixvane& Pixvane::setCached(bool keep) {
    cached = keep;
    return Say("Cache enabled : " + ToText(cached));
}
Pixvane& Pixvane::setEnableLog(bool enable) {
    enableLog = enable;
    return Say("Logging enabled : " + ToText(enableLog));
}
Pixvane& Pixvane::setLoadingPlaceholder(Texture texture) {
    loadingPlaceholder = std::move(texture);
    return Say("Loading placeholder has been set.");
}
Pixvane& Pixvane::setErrorPlaceholder(Texture texture) {
    errorPlaceholder = std::move(texture);
    return Say("Error placeholder has been set.");
}
Pixvane& Pixvane::withStartAction(std::function<void()> action) {
    onStartAction = std::move(action);
    return Say("On start action set : " + ToText(bool(onStartAction)));
}
Pixvane& Pixvane::withDownloadProgressChangedAction(std::function<void(int)> action) {
    onDownloadProgressChange = std::move(action);
    return Say("On download progress changed action set : " + ToText(bool(onDownloadProgressChange)));
}
Pixvane& Pixvane::withDownloadedAction(std::function<void()> action) {
    onDownloadedAction = std::move(action);
    return Say("On downloaded action set : " + ToText(bool(onDownloadedAction)));
}
Pixvane& Pixvane::withOnDownloadData(std::function<void(const Bytes&)> action) {
    onDownloadData = std::move(action);
    return *this;
}
Pixvane& Pixvane::withLoadedAction(std::function<void()> action) {
    OnLoadedAction = std::move(action);
    return Say("On loaded action set : " + ToText(bool(OnLoadedAction)));
}
Pixvane& Pixvane::withOnRawImageUpdated(std::function<void(Ref<RawImage>, Texture)> action) {
    onRawImageUpdated = std::move(action);
    return *this;
}
Pixvane& Pixvane::withErrorAction(std::function<void(const std::string&)> action) {
    onErrorAction = std::move(action);
    return Say("On error action set : " + ToText(bool(onErrorAction)));
}
Pixvane& Pixvane::withEndAction(std::function<void(Ref<PixvaneTextureTracker>)> action) {
    onEndAction = std::move(action);
    return Say("On end action set : " + ToText(bool(onEndAction)));
}

// ---- the file

void Pixvane::start() {
    if (url.empty()) return Fail("Url has not been set. Use 'load' funtion to set image url.");
    url = NormalUrl(url);
    if (url.empty()) return Fail("Url is not correct.");
    // A GIF from an earlier load would go on drawing over the placeholder. GliffoImage::Get
    // enables the player again for a new GIF, and Show destroys it for a still picture.
    if (auto player = Get<GliffoImage>()) player->SetEnabled(false);
    Say("Start Working.");
    if (loadingPlaceholder) PutIntoTarget(loadingPlaceholder);
    Call(onStartAction);

    uniqueHash = HashOf(url);
    ++(*imageCount)[url];
    // The ending has to match exactly: an address that ends in ".gif?x=1" at this point is
    // unpacked as a still picture.
    fileType = url.ends_with(".gif") ? FileType::gif : FileType::texture;
    // Also for a download that is under way: the app's files may have been cleared since it began.
    Guarded("picture cache", [] { Data().MakeFolder(Folder); });
    // A second loader of the same address waits for the first one's download instead of writing
    // the same file again.
    if (auto running = underProcessPixvanees->find(uniqueHash); running != underProcessPixvanees->end())
        return Wait(running->second, false);
    std::string file = FileOf(uniqueHash);
    if (Data().HasFile(file)) return CompleteDownload();

    Say("Download started.");
    auto download = DownloadPicture(url, file, fileType == FileType::gif);
    (*underProcessPixvanees)[uniqueHash] = download;
    // Captures copies and not `this`, because it has to run even when this loader has gone. If the
    // only loader is destroyed halfway, its ReleaseFile takes the count from 1 to 0 before the
    // file is there, so the file is removed here once it arrives.
    download->WhenDone([hash = uniqueHash, url = url] {
        underProcessPixvanees->erase(hash);
        if (!imageCount->contains(url)) DeleteFile(FileOf(hash), false); // all who wanted it have gone
    });
    Wait(download, true);
    currentRoutine.Stop();
    StartPersistent(currentRoutine, FollowProgress(download));
}

// `isOwn` marks the loader that began the download, which reports the web error itself. The others
// go on to CompleteDownload and find out there whether the file can be read.
void Pixvane::Wait(const std::shared_ptr<Operation>& download, bool isOwn) {
    // A shared pointer, stored in the operation's own callback, would make the operation hold
    // itself, so the raw one is captured.
    download->WhenDone(WhileAlive(this, [this, isOwn, download = download.get()] {
        if (isOwn && !download->Succeeded())
            Fail("Error while downloading the image : " + download->Error());
        else
            CompleteDownload();
    }));
}

Routine Pixvane::FollowProgress(std::shared_ptr<Operation> download) {
    while (!download->Done()) {
        // The fraction is cut off, not rounded: 0.375 is reported as 37.
        SetProgress(static_cast<int>(download->Progress() * 100));
        co_await NextFrame();
    }
}

void Pixvane::SetProgress(int percent) {
    progress = percent;
    Call(onDownloadProgressChange, progress);
    Say(fmt::format("Downloading progress : {}%", progress));
}

void Pixvane::CompleteDownload() {
    // Stopped first, so that no lower percentage follows the 100 below. A loader that found its
    // file in the cache reports 100 as well.
    currentRoutine.Stop();
    Call(onDownloadedAction);
    SetProgress(100);
    bool hasTarget = rendererType != RendererType::none;
    if (!hasTarget && !onDownloadData) return;
    std::optional<Bytes> file = Data().ReadBytes(FileOf(uniqueHash));
    if (hasTarget) return file ? Apply(*file) : Fail(LoadingFailed);
    file ? Finish() : Fail(LoadingFailed);
    onDownloadData(file.value_or(Bytes()));
}

// ---- the picture

void Pixvane::Apply(const Bytes& file) {
    Call(onDownloadData, file);
    // The action above may have destroyed this loader.
    if (!Ref(this)) return;
    if (fileType == FileType::gif) return StartPersistent(currentRoutine, PlayGif(file));
    auto key = ShownPictures::KeyOf(url, file);
    // Behind one that is being unpacked, so that the picture asked for last is the one that stays.
    if (!Background::Current->IsBusy())
        if (Texture copy = shownPictures->Copy(key)) return Show(copy);
    // The background task fills this and the callback reads it afterwards. The file is captured by
    // value because the caller's bytes may be gone by then.
    auto unpacked = std::make_shared<Texture>();
    auto onUnpacked = [this, key, unpacked] {
        if (*unpacked) {
            shownPictures->Add(key, *unpacked);
            return Show(*unpacked);
        }
        // Otherwise later loads would find the damaged file in the cache and fail the same way.
        DeleteFile(FileOf(uniqueHash), enableLog);
        Fail(LoadingFailed);
    };
    Background::Current->Do([file, unpacked] { *unpacked = Unpack(file); }, WhileAlive(this, onUnpacked));
}

void Pixvane::OnDestroyed() { ReleaseFile(); }

Routine Pixvane::PlayGif(Bytes file) {
    Ref<GliffoImage> player = GliffoImage::Get(&Owner(), enableLog);
    player->UpdateGifTexture(std::move(file), nullptr);
    // UpdateGifTexture has set Loading by now, so the wait can't end before the decoding does.
    // None afterwards means that it failed.
    co_await Until([player] { return !player || player->nowState != GliffoImage::State::Loading; });
    if (player && player->nowState != GliffoImage::State::None) {
        EndLoaded();
    } else {
        DeleteFile(FileOf(uniqueHash), enableLog);
        Fail(LoadingFailed);
    }
}

/// The texture is this loader's own.
void Pixvane::Show(Texture texture) {
    // A GIF player left on this object would keep replacing the picture with its frames.
    Destroy(Get<GliffoImage>());
    Say("Start loading image.");
    texture->name = "PNG" + url;
    if (!PutIntoTarget(texture)) {
        // The texture has found no place and nothing else would free it. The load still ends as a
        // finished one.
        Destroy(texture);
        return EndLoaded();
    }
    textureTracker = targetObj->GetOrAdd<PixvaneTextureTracker>();
    textureTracker->Initialize(texture, url);
    if (fadeTime > 0 && TargetColor())
        StartPersistent(currentRoutine, FadeIn());
    else
        EndLoaded();
}

// False when the object or the wanted component has gone. A type other than the two images is
// taken as a renderer.
bool Pixvane::PutIntoTarget(const Texture& texture) {
    if (!targetObj) return false;
    if (rendererType == RendererType::uiImage) {
        auto image = targetObj->Get<Image>();
        if (image) image->sprite = std::make_shared<Sprite>(texture);
        return static_cast<bool>(image);
    }
    if (rendererType == RendererType::rawImage) {
        auto image = targetObj->Get<RawImage>();
        if (!image) return false;
        image->texture = texture;
        Call(onRawImageUpdated, image, texture);
        return true;
    }
    auto renderer = targetObj->Get<Renderer>();
    auto material = renderer ? renderer->OwnMaterial() : nullptr;
    if (material) material->SetTexture(texture);
    return material != nullptr;
}

std::optional<Color> Pixvane::TargetColor() const {
    if (auto graphic = targetObj->Get<Graphic>()) return graphic->color;
    auto renderer = targetObj->Get<Renderer>();
    auto material = renderer ? renderer->OwnMaterial() : nullptr;
    return material && material->Has(Material::MainColor) ? std::optional(material->GetColor()) : std::nullopt;
}

void Pixvane::SetTargetColor(Color color) {
    if (auto graphic = targetObj->Get<Graphic>())
        graphic->color = color;
    else if (auto renderer = targetObj->Get<Renderer>())
        renderer->OwnMaterial()->SetColor(color);
}

Routine Pixvane::FadeIn() {
    // Relies on Show having checked that the target has a colour.
    Color color = *TargetColor();
    float most = color.a, part = 0;
    // `part` starts at 0, so the picture is invisible at first. With a fadeTime of 2 and an alpha
    // of 0.8, one second gives 0.5 and an alpha of 0.4; after two seconds the full 0.8 is set and
    // the loop ends. The target is checked each round because it can go between frames.
    for (double start = Time().GameTime(); targetObj; part = static_cast<float>(Time().GameTime() - start) / fadeTime) {
        color.a = most * std::min(part, 1.0f);
        SetTargetColor(color);
        if (part >= 1) break;
        co_await NextFrame();
    }
    EndLoaded();
}

// ---- the end

void Pixvane::EndLoaded() {
    Call(OnLoadedAction);
    Say("Image has been loaded.");
    success = true;
    Finish();
}

void Pixvane::Fail(const std::string& message) {
    success = false;
    if (enableLog) LogError("[Pixvane] Error : {}", message);
    Call(onErrorAction, message);
    if (errorPlaceholder && rendererType != RendererType::none)
        Show(std::make_shared<engine::Texture>(errorPlaceholder->Read())); // others may show the original
    else
        Finish();
}

void Pixvane::Finish() {
    Say("Operation has been finished.");
    ReleaseFile();
    Call(onEndAction, textureTracker);
    // The end action may have destroyed this loader, and then there is nothing left to remove.
    if (Ref(this)) StartPersistent(RemoveLater());
}

void Pixvane::ReleaseFile() {
    // Finish and OnDestroyed both come here; taking the hash away lets only the first of them
    // count down.
    std::string hash = std::exchange(uniqueHash, "");
    // A cached loader leaves without lowering the count, so its share keeps a later loader that
    // doesn't cache from deleting the file.
    if (cached || hash.empty()) return;
    auto counted = imageCount->find(url);
    // Of three uncached loaders for one address, the first two to leave make the count 2 and 1 and
    // return; the third makes it 0 and deletes the file.
    if (counted != imageCount->end() && --counted->second > 0) return;
    if (counted != imageCount->end()) imageCount->erase(counted);
    DeleteFile(FileOf(hash), enableLog);
}

Routine Pixvane::RemoveLater() {
    co_await Seconds(SecondsToRemoval);
    // An object that Get made for the loader goes with it; from another object only this component
    // is removed. The name alone tells them apart, so no other object should bear it.
    if (Owner().name == OwnObject)
        Destroy(&Owner());
    else
        Destroy(this);
}

// ---- the cache

void Pixvane::ClearCache(const std::string& url) {
    if (DeleteFile(FileOf(HashOf(url)), true) && *ENABLE_GLOBAL_LOGS)
        LogLine("[Pixvane] Cached file has been cleared: {}", url);
}

// Takes the whole folder away; start() makes it again before the next download.
void Pixvane::ClearAllCachedFiles() {
    if (DeleteFile(Folder, true) && *ENABLE_GLOBAL_LOGS)
        LogLine("[Pixvane] All Pixvane cached files has been cleared.");
}

}
