#include "engine/content/Content.h"

#include <map>
#include <stdexcept>

#include "engine/app/App.h"
#include "engine/content/Catalogue.h"
#include "engine/content/ContentCache.h"
#include "engine/content/ContentDownload.h"
#include "engine/content/ContentLoad.h"
#include "engine/device/Device.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "engine/web/WebClient.h"

namespace engine {

namespace {

Global<Catalogue> catalogue;
Global<ContentCache> cache;
Global<std::map<std::string, std::weak_ptr<ContentOperation>>> operations;

/// The place of an entry's file: a web address, or a name in a local folder.
struct Place {
    std::string folder;
    std::string name;
    bool IsRemote() const { return IsWebAddress(name); }
};

std::string LoadPath() { return Content::LoadPath ? (*Content::LoadPath)() : ""; }

Place PlaceOf(const ContentEntry& entry) {
    std::string name = Content::TransformFile ? (*Content::TransformFile)(entry.file) : entry.file;
    if (IsWebAddress(name)) return {"", name};
    std::string path = LoadPath();
    if (IsWebAddress(path)) return {"", path + "/" + name};
    return {path, name};
}

std::vector<const ContentEntry*> Missing(std::string_view key) {
    auto entries = catalogue->WithDependencies(catalogue->Select(key));
    std::erase_if(entries, [](const ContentEntry* entry) {
        return entry->file.empty() || !PlaceOf(*entry).IsRemote() || cache->Has(*entry);
    });
    return entries;
}

bool IsKnown(std::string_view key) {
    return !catalogue->Select(key).empty() || Templates::Has(key) || Scenes::Has(key);
}

std::string ReadFile(const std::string& address) {
    auto entry = catalogue->Find(address);
    if (!entry) throw std::runtime_error("There is no content " + address);
    Place place = PlaceOf(*entry);
    std::optional<std::string> bytes;
    if (!place.IsRemote()) bytes = FolderReader(place.folder).ReadText(place.name);
    if (!bytes) bytes = cache->Read(*entry); // it may have come from an earlier load path
    if (!bytes) throw std::runtime_error("The file of " + address + " is missing");
    return std::move(*bytes);
}

/// The location may come from a server: only a file below the load path will do.
void ReadCatalogue(const std::string& location) {
    std::string folder = LoadPath();
    std::optional<std::string> json;
    if (location.starts_with(folder + "/")) json = FolderReader(folder).ReadText(location.substr(folder.size() + 1));
    if (!json) throw std::runtime_error("There is no catalogue " + location);
    catalogue->Merge(*json);
}

void DownloadCatalogue(std::shared_ptr<ContentOperation> operation, const std::string& url) {
    Web().Send({.url = url}, [operation, url](const WebResponse& answer) {
        operation->Attempt([&] {
            if (!answer.IsSuccess()) throw std::runtime_error(url + ": " + answer.Failure());
            catalogue->Merge(answer.body);
            operation->Succeed();
        });
    });
}

}

std::shared_ptr<Operation> Content::LoadCatalogue(const std::string& location) {
    auto& known = (*operations)["catalogue " + location];
    if (auto running = known.lock(); running && !running->Done()) return running;
    auto operation = std::make_shared<ContentOperation>();
    known = operation;
    operation->AttemptLater([operation, location] {
        if (IsWebAddress(location)) return DownloadCatalogue(operation, location);
        ReadCatalogue(location);
        operation->Succeed();
    });
    return operation;
}

std::vector<std::string> Content::Addresses(std::string_view label, std::string_view type) {
    return catalogue->Addresses(label, type);
}

int64_t Content::SizeToDownload(std::string_view key) {
    int64_t size = 0;
    for (auto entry : Missing(key)) size += entry->size;
    return size;
}

bool Content::IsOnDevice(std::string_view key) { return IsKnown(key) && Missing(key).empty(); }

std::shared_ptr<Operation> Content::Download(std::string_view key) {
    auto download = std::make_shared<ContentDownload>();
    download->AttemptLater([download = download.get(), key = std::string(key)] {
        if (!IsKnown(key)) return download->Fail("There is no content " + key);
        for (auto entry : Missing(key)) download->Add(cache->Download(*entry, PlaceOf(*entry).name), entry->size);
        if (download->IsEmpty()) download->Succeed();
    });
    return download;
}

std::shared_ptr<Operation> Content::LoadScene(const std::string& address) {
    auto& known = (*operations)["scene " + address];
    if (auto running = known.lock(); running && !running->Done()) return running;
    auto operation = std::make_shared<ContentOperation>();
    known = operation;
    operation->AttemptAfter(Download(address), [operation = operation.get(), address] {
        operation->AttemptAfter(Scenes::Load(address), [operation] { operation->Succeed(); });
    });
    return operation;
}

std::shared_ptr<ContentInstance> Content::Instantiate(const std::string& address, Ref<SceneObject> parent,
                                                      ContentInstance::Init init) {
    auto instance = std::make_shared<ContentInstance>(address, parent, std::move(init));
    instance->AttemptAfter(Download(address), [instance = instance.get()] { instance->Make(); });
    return instance;
}

std::shared_ptr<ContentAsset> Content::LoadAsset(const std::string& address, const std::type_info& type,
                                                 std::shared_ptr<ContentAsset> (*make)()) {
    auto& known = (*operations)[type.name() + (" " + address)];
    if (auto loaded = known.lock(); loaded && loaded->Result() != Operation::Status::Failed)
        return std::static_pointer_cast<ContentAsset>(loaded);
    auto asset = make();
    known = asset;
    asset->AttemptAfter(Download(address), [asset = asset.get(), address] {
        asset->Read([&] { return ReadFile(address); });
        asset->Succeed();
    });
    return asset;
}

}
