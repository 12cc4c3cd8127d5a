#pragma once

#include <deque>
#include <set>
#include <string>
#include <vector>

#include "engine/routine/Routine.h"
#include "game/Namespaces.h"
#include "game/common/lifetime/ComponentSingleton.h"

namespace core {

/// Downloads pictures into the cache before a screen shows them.
class ImageDownloader : public PersistentComponentSingleton<ImageDownloader> {
public:
    /// Those under way are left out.
    void PreloadImages(const std::vector<std::string>& urls);

private:
    /// Starts one download after the other, waiting only when a picture is already on its way.
    Routine ProcessDownloadQueue();
    void DownloadImage(const std::string& url);
    void EndDownload(const std::string& url, Ref<SceneObject> loader);

    std::set<std::string> downloadingUrls_;
    std::deque<std::string> downloadQueue_;
    Running processing_;
};

}
