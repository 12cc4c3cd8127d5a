#include "engine/content/ContentCache.h"

#include <filesystem>

#include "engine/crypto/Hash.h"
#include "engine/device/Device.h"
#include "engine/text/Strings.h"
#include "engine/web/WebClient.h"

namespace engine {

namespace {

class FileDownload : public Operation {
public:
    float Progress() const override {
        auto running = call.lock();
        return running ? running->Progress() : Operation::Progress();
    }
    std::weak_ptr<WebCall> call;
};

}

ContentCache::ContentCache() : folder_(Device::Current->Home() + "/content") {
    std::filesystem::create_directories(folder_.Path());
    for (auto& name : folder_.List())
        if (name.ends_with(".part")) folder_.Delete(name); // of a download that the app's end cut off
}

std::string ContentCache::NameOf(const ContentEntry& entry) {
    return HexLower(Sha256(entry.file + "\n" + ToLower(entry.hash)));
}

bool ContentCache::Has(const ContentEntry& entry) const {
    auto name = NameOf(entry);
    return folder_.HasFile(name) && (entry.size == 0 || folder_.Size(name) == static_cast<uint64_t>(entry.size));
}

std::shared_ptr<Operation> ContentCache::Download(const ContentEntry& entry, const std::string& url) {
    auto& running = running_[NameOf(entry)];
    if (auto known = running.lock(); known && !known->Done()) return known;

    auto download = std::make_shared<FileDownload>();
    running = download;
    auto check = [size = entry.size, hash = entry.hash](std::span<const uint8_t> bytes) {
        return (size == 0 || bytes.size() == static_cast<size_t>(size)) &&
               (hash.empty() || EqualsIgnoreCase(HexLower(Sha256(bytes)), hash));
    };
    WebRequest request{.url = url, .saveTo = folder_.PathOf(NameOf(entry)), .checkFile = check};
    download->call = Web().Send(std::move(request), [download, url](const WebResponse& answer) {
        answer.IsSuccess() ? download->Succeed() : download->Fail(url + ": " + answer.Failure());
    });
    return download;
}

}
