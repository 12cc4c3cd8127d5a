/*
 * Keeps empty texts out of the gathered addresses and passes the rest to ImageDownloader.
 */
#include "game/core/images/ImageUrlList.h"

#include "game/api/AppModule.h"
#include "game/core/images/ImageDownloader.h"

namespace core {

void ImageUrlList::Add(const std::string& url) {
    if (!url.empty()) urls.push_back(url);
}

void ImageUrlList::AddAsset(const std::string& path) {
    // Goes through the virtual Add, so a subclass's filter sees these too.
    if (!path.empty()) Add(api::AppModule::GetAssetUrl(path));
}

void ImageUrlList::Preload() const { ImageDownloader::Instance()->PreloadImages(urls); }

}
