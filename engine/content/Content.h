#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/app/Global.h"
#include "engine/content/ContentInstance.h"

namespace engine {

class ContentAsset;
template <class T>
class ContentLoad;

/// Content by address, on the device or still to be downloaded. Templates and scenes are functions of the program,
/// registered under the address whose files they need; what no catalogue lists needs none.
///
/// Operations end in a later frame, exactly once, also when they fail. A second request for the same thing joins the
/// first.
class Content {
public:
    /// Where the catalogues' files lie: a web address or a local folder. Asked at every look-up.
    static inline Global<std::function<std::string()>> LoadPath;
    /// May change a catalogue's file name at every look-up, for example fill in a placeholder.
    static inline Global<std::function<std::string(std::string)>> TransformFile;

    /// Adds what the catalogue at a web address, or in a local file below the load path, lists.
    static std::shared_ptr<Operation> LoadCatalogue(const std::string& location);
    static std::vector<std::string> Addresses(std::string_view label, std::string_view type);

    // A key is an address or a label.
    static int64_t SizeToDownload(std::string_view key);
    static bool IsOnDevice(std::string_view key);
    static std::shared_ptr<Operation> Download(std::string_view key);

    /// In place of all scenes.
    static std::shared_ptr<Operation> LoadScene(const std::string& address);
    /// `init` may place and fill the object before its hooks run.
    static std::shared_ptr<ContentInstance> Instantiate(const std::string& address, Ref<SceneObject> parent = {},
                                                        ContentInstance::Init init = nullptr);
    /// Include "engine/content/ContentLoad.h".
    template <class T>
    static std::shared_ptr<ContentLoad<T>> Load(const std::string& address) {
        return std::static_pointer_cast<ContentLoad<T>>(LoadAsset(
            address, typeid(T), []() -> std::shared_ptr<ContentAsset> { return std::make_shared<ContentLoad<T>>(); }));
    }

private:
    static std::shared_ptr<ContentAsset> LoadAsset(const std::string& address, const std::type_info& type,
                                                   std::shared_ptr<ContentAsset> (*make)());
};

}
