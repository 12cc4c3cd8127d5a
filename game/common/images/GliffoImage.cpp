/*
 * Loads a GIF, decodes it and shows its frames one after the other in a raw image. LoadFromUrl
 * fetches the bytes for UpdateGifTexture, whose routine decodes them and hands the frames to
 * UpdateTextureList, which starts Play. From then on OnFrame changes the picture when the current
 * frame's time is up. nowState guards the steps: Loading while fetching or decoding, Ready with
 * frames at hand, Playing, and None after a failure or Clear.
 */
#include "game/common/images/GliffoImage.h"

#include "engine/device/Device.h"
#include "engine/event/WhileAlive.h"
#include "engine/picture/PictureError.h"
#include "engine/routine/Routines.h"
#include "engine/web/WebClient.h"

namespace common {

constexpr float DegreesPerSecond = 30;

Ref<GliffoImage> GliffoImage::Get(Ref<SceneObject> sceneObject, bool enableLog) {
    if (auto player = sceneObject->Get<GliffoImage>()) {
        player->SetEnabled(true);
        // A callback left from an earlier load must not fire for the next caller's picture.
        player->OnLoadedAction = nullptr;
        return player;
    }
    auto player = sceneObject->Add<GliffoImage>();
    player->Initalize(enableLog);
    return player;
}

void GliffoImage::Initalize(bool outputLog) {
    m_rawImage = Get<RawImage>();
    m_imgAspectCtrl = Owner().GetOrAdd<AspectController>();
    m_rotateOnLoading = false;
    m_filterMode = Texture::Filter::Bilinear;
    m_wrapMode = Texture::Wrap::Clamp;
    m_outputDebugLog = outputLog;
}

void GliffoImage::OnStart() {
    if (!m_rawImage) m_rawImage = Get<RawImage>();
    if (m_loadOnStart) LoadFromUrl(m_loadOnStartUrl);
}

// ---- loading

void GliffoImage::LoadFromUrl(const std::string& url) {
    if (url.empty()) return LogError("URL is nothing.");
    if (nowState == State::Loading) return LogWarning("Already loading.");
    nowState = State::Loading;
    // The present action is passed along because UpdateGifTexture overwrites OnLoadedAction with
    // what it is given.
    Web().Send({.url = url}, WhileAlive(this, [this](const WebResponse& response) {
                   if (response.IsSuccess())
                       return UpdateGifTexture({response.body.begin(), response.body.end()}, OnLoadedAction);
                   LogError("File load error.\n{}", response.Failure());
                   nowState = State::None;
               }));
}

void GliffoImage::UpdateGifTexture(Bytes data, std::function<void()> loaded) {
    OnLoadedAction = std::move(loaded);
    nowState = State::Loading;
    // A newer picture replaces one still being decoded; otherwise the older one could finish later
    // and win.
    decoding_.Stop();
    StartPersistent(decoding_, Decode(std::move(data)));
}

Routine GliffoImage::Decode(Bytes data) {
    co_await NextFrame();
    // Stays empty after a PictureError, which UpdateTextureList takes as the failure.
    std::optional<Gliffo> picture;
    try {
        picture = Gliffo::Decode(data, m_filterMode, m_wrapMode);
        if (m_outputDebugLog) LogLine("Decoded a GIF of {} frames", picture->frames.size());
    } catch (const PictureError& error) {
        if (m_outputDebugLog) LogLine("{}", error.what());
    }
    if (picture)
        UpdateTextureList(std::move(picture->frames), picture->loopCount, picture->width, picture->height, true, true);
    else
        UpdateTextureList(std::nullopt, 0, 0, 0, true, true);
}

void GliffoImage::UpdateTextureList(std::optional<GifTextures> gifTexList, int loops, int newWidth, int newHeight,
                                    bool autoPlay, bool ownTextures) {
    // The old frames stay in the list, but with state None OnFrame no longer advances them.
    if (!gifTexList) {
        LogError("Gif texture get error.");
        nowState = State::None;
        return;
    }
    // Has to come before the flag changes, since the old frames are freed by the old ownership.
    Clear();
    canDestroyTextures = ownTextures;
    // Emptied before the call, so the action runs once and may set a new one for the next picture.
    if (auto loaded = std::exchange(OnLoadedAction, nullptr)) loaded();
    m_gifTextureList = std::move(*gifTexList);
    loopCount = loops;
    width = newWidth;
    height = newHeight;
    nowState = State::Ready;
    if (m_imgAspectCtrl) m_imgAspectCtrl->Fit(width, height);
    if (m_rotateOnLoading) Place().SetLocalEuler({0, 0, 0});
    if (autoPlay) Play();
}

void GliffoImage::Clear() {
    if (canDestroyTextures)
        for (auto& frame : m_gifTextureList) Destroy(frame.texture);
    m_gifTextureList.clear();
    nowState = State::None;
}

// ---- playing

void GliffoImage::Play() {
    if (nowState != State::Ready) return LogWarning("State is not READY.");
    if (!m_rawImage || m_gifTextureList.empty()) return LogWarning("Raw Image or GIF Texture is nothing.");
    nowState = State::Playing;
    m_nowLoopCount = 0;
    ShowFrame(0);
}

void GliffoImage::Stop() {
    if (nowState != State::Playing && nowState != State::Pause) return LogWarning("State is not Playing and Pause.");
    nowState = State::Ready;
}

void GliffoImage::OnFrame() {
    if (nowState == State::Loading && m_rotateOnLoading) Place().Rotate({0, 0, DegreesPerSecond * Time().FrameTime()});
    if (nowState != State::Playing || !m_rawImage || m_gifTextureList.empty()) return;
    if (Time().GameTime() >= m_delayTime) ShowNextFrame();
}

void GliffoImage::ShowNextFrame() {
    size_t next = (m_gifTextureIndex + 1) % m_gifTextureList.size();
    // With 3 frames and a loopCount of 2, the first wrap after frame 2 makes the count 1 and
    // starts over; the second makes it 2 and stops, with frame 2 left showing. A loopCount of 0
    // skips the counting.
    if (next == 0 && loopCount > 0 && ++m_nowLoopCount >= loopCount) return Stop();
    ShowFrame(next);
}

void GliffoImage::ShowFrame(size_t index) {
    m_gifTextureIndex = index;
    m_rawImage->texture = m_gifTextureList[index].texture;
    // Counted from now, so a late frame delays the rest and none is skipped: 0.1 s shown at 5.0
    // lasts until at least 5.1.
    m_delayTime = Time().GameTime() + m_gifTextureList[index].seconds;
}

}
