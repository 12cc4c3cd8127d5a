/*
 * Works off a queue of picture addresses in one routine and starts a Pixvane load for each.
 * downloadingUrls_ holds an address from its start until EndDownload, which follows success and
 * failure alike, so a failed picture can be asked for again.
 */
#include "game/core/images/ImageDownloader.h"

#include "engine/event/WhileAlive.h"
#include "game/common/images/Pixvane.h"

namespace core {

namespace {
constexpr const char* Tag = "ImageDownloader";
}

void ImageDownloader::PreloadImages(const std::vector<std::string>& urls) {
    for (const std::string& url : urls)
        if (!downloadingUrls_.contains(url)) downloadQueue_.push_back(url);
    // One routine at a time; a running one picks up the new entries itself.
    if (!processing_) StartRoutine(processing_, ProcessDownloadQueue());
}

Routine ImageDownloader::ProcessDownloadQueue() {
    while (!downloadQueue_.empty()) {
        std::string url = std::move(downloadQueue_.front());
        downloadQueue_.pop_front();
        CustomLogger::Log(Tag, "Downloading image: " + url + " from queue.");
        // An address queued twice waits for the first download and is then passed over without a
        // second one.
        if (downloadingUrls_.contains(url))
            co_await Until([this, url] { return !downloadingUrls_.contains(url); });
        else
            DownloadImage(url);
    }
}

void ImageDownloader::DownloadImage(const std::string& url) {
    downloadingUrls_.insert(url);
    auto loader = SceneObject::Make(url, &Owner());
    Pixvane::Get(loader)
        .load(url)
        .setCached(true)
        .setEnableLog(true)
        .withDownloadedAction(WhileAlive(this,
                                         [this, url, loader] {
                                             CustomLogger::Log(Tag, "Downloaded image: " + url);
                                             EndDownload(url, loader);
                                         }))
        .withErrorAction(WhileAlive(this, [this, url, loader](const std::string&) { EndDownload(url, loader); }))
        .start();
}

void ImageDownloader::EndDownload(const std::string& url, Ref<SceneObject> loader) {
    Destroy(loader);
    // This also releases ProcessDownloadQueue if it is waiting for the address.
    downloadingUrls_.erase(url);
}

}
