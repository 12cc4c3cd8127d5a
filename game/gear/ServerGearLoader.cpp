/*
 * Collects gear templates, abilities and set abbreviations for each configured environment and
 * hands one environment's data to GearModelInfo. OnStart creates the entries and starts a routine
 * that asks one environment per frame. Each answer goes through Take, which falls back to a backup
 * file when the answer is unusable. OnFrame waits until the played environment has no open answers
 * and has templates, then fills the store once.
 */
#include "game/gear/ServerGearLoader.h"

#include "engine/device/Device.h"
#include "engine/storage/FolderReader.h"
#include "engine/web/WebClient.h"

namespace gear {

namespace {

constexpr const char* Tag = "Server";
constexpr const char* ServicesFile = "gearServices.json";
/// Matches are played with what this one gives.
constexpr Environment Played = Environment::EnvJupiter;

using ServiceEntry = ServerGearLoader::ServiceEntry;

/// One of the things that a service is asked for.
struct Document {
    // Appended to the service's url.
    const char* path;
    // Looked up in the loader's folder and read by the same function as the answer, so it needs
    // the same layout.
    const char* backupFile;
    // Logged when a service with a url gave nothing usable; {0} is the environment.
    const char* missing;
    // Logged as it stands when the backup fails too.
    const char* lost;
    // {0} is the number of parts that were read, {1} the environment.
    const char* loaded;
    /// Puts the text into the entry and gives the number of its parts.
    size_t (*read)(ServiceEntry& entry, const std::string& text);
};

/// These answers hold their table as a text.
template <class Table>
size_t ReadTable(Table& table, const std::string& text, std::string_view key) {
    // Two parses are needed: the first opens the outer object, the second reads the table from the
    // text stored under the key.
    table = FromJson<Table>(Json::Parse(text)[key].AsText());
    return table.Size();
}

constexpr Document Documents[] = {
    {"/nftTemplate", "nftTemplate.json",
     "Failed to receive gear from environment: {0}, attempting load from file backup",
     "Failed to load nftTemplate to load gear data", "Loaded {0} nft templates from environment: {1}",
     [](ServiceEntry& entry, const std::string& text) {
         entry.GearData = FromJson<GearModelInfo::Templates>(text);
         // Null templates go before counting, so an empty GearData means that there is nothing to
         // use.
         std::erase(entry.GearData, nullptr);
         return entry.GearData.size();
     }},
    {"/staticValueFromCache?key=GEAR_ABILITIES", "GEAR_ABILITIES.json",
     "Failed to receive gear abilities from environment: {0} attempting load from file backup",
     "Failed to load GEAR_ABILITIES to load gear data", "Loaded {0} gear abilities from environment: {1}",
     [](ServiceEntry& entry, const std::string& text) {
         return ReadTable(entry.GearAbilitiesData.SetMap, text, "GEAR_ABILITIES");
     }},
    {"/staticValueFromCache?key=GEAR_SET_ABBREVIATION", "GEAR_SET_ABBREVIATION.json",
     "Failed to receive gear set abbreviation from environment: {0}, attempting load from file backup",
     "Failed to load GEAR_SET_ABBREVIATION to load gear data",
     "Loaded {0} gear set abbreviations from environment: {1}",
     [](ServiceEntry& entry, const std::string& text) {
         return ReadTable(entry.GearAbbreviationsData.SetMap, text, "GEAR_SET_ABBREVIATION");
     }},
};

/// False for a text that holds no such document.
bool Read(ServiceEntry& entry, const std::string& environment, const Document& document, const std::string& text) {
    // An empty text stands for a failed request or a missing file and isn't worth parsing.
    if (text.empty()) return false;
    return Guarded(Tag, [&] {
        size_t count = document.read(entry, text);
        CustomLogger::Log(Tag, Fill(document.loaded, count, environment));
    });
}

/// The answer is empty after any failure.
void Take(ServiceEntry& entry, const std::string& environment, const Document& document, const std::string& answer,
          const std::string& folder) {
    if (Read(entry, environment, document, answer)) return;
    // Without a url nothing was asked, so going straight to the backup is no error.
    if (!entry.service.url.empty()) CustomLogger::LogError(Tag, Fill(document.missing, environment));
    if (!Read(entry, environment, document, FolderReader(folder).ReadText(document.backupFile).value_or("")))
        CustomLogger::LogError(Tag, document.lost);
}

}

void ServerGearLoader::OnStart() {
    OrderedMap<Environment, GearService> services;
    // If the file gives nothing, the list stays empty and only the played environment gets an
    // entry below.
    Guarded(ServicesFile, [&] {
        services = FromStored<decltype(services)>(FolderReader(folder).ReadText(ServicesFile).value_or(""));
    });
    using enum Environment;
    // This order is also the order of serviceData, and so decides which environment LoadGear falls
    // back to.
    for (Environment environment :
         {EnvTypeMoon, EnvJupiter, EnvTypeQa, EnvTypeStage, EnvProdTestNet, EnvTypeProd, EnvTesting})
        if (environment == Played || services.Contains(environment))
            serviceData[environment].service = services.Get(environment);
    StartRoutine(FetchAll());
}

Routine ServerGearLoader::FetchAll() {
    // Goes by index, so no iterator is held across the frames in between.
    for (size_t i = 0; i < serviceData.Size(); ++i) {
        FetchGear((serviceData.begin() + static_cast<ptrdiff_t>(i))->first);
        co_await NextFrame();
    }
}

void ServerGearLoader::FetchGear(Environment environment) {
    const GearService service = serviceData[environment].service;
    for (const Document& document : Documents) {
        // Counted before the answer is taken, because without a url take runs at once and counts
        // down again. With a url, the three requests bring it to 3, and each answer takes one off.
        ++serviceData[environment].waiting;
        // The entry is looked up anew when the answer arrives. Keeping a reference to the document
        // is fine, as Documents lasts as long as the program.
        auto take = [this, environment, &document](const std::string& answer) {
            ServiceEntry& entry = serviceData[environment];
            Take(entry, EnumName(environment), document, answer, folder);
            --entry.waiting;
        };
        if (service.url.empty()) {
            take("");
            continue;
        }
        Web().Send(
            {.url = service.url + document.path,
             .headers = {{"QEL-EXTERNAL-SERVICE-AUTH-TOKEN", service.token}},
             .timeout = 30},
            WhileAlive(this, [take](const WebResponse& response) { take(response.IsSuccess() ? response.body : ""); }));
    }
}

void ServerGearLoader::OnFrame() {
    const ServiceEntry* entry = gearLoaded ? nullptr : serviceData.Find(Played);
    // No open answers is also the state before anything was asked, so the templates have to be
    // there too. Abilities or abbreviations may be missing.
    if (!entry || entry->waiting > 0 || entry->GearData.empty()) return;
    LoadGear(Played);
    gearLoaded = true;
}

void ServerGearLoader::LoadGear(Environment environment) {
    const ServiceEntry* entry = serviceData.Find(environment);
    // With no environment at all the store stays as it is.
    if (!entry && serviceData.IsEmpty()) return;
    if (!entry) {
        Environment first = serviceData.begin()->first;
        CustomLogger::Log(Tag, Fill("Failed to load gear data from environment: {0}. Loading data from {1} instead",
                                    EnumName(environment), EnumName(first)));
        // Goes only one level deeper, since the first environment is sure to be found.
        return LoadGear(first);
    }
    GearModelInfo& store = *GearModelInfo::Instance();
    // The store gets copies; the entry keeps its own data.
    store.GearTemplateData = entry->GearData;
    store.GearAbilityData = entry->GearAbilitiesData;
    store.GearSetData = entry->GearAbbreviationsData;
    CustomLogger::Log(Tag, "Loading gear data from environment: " + EnumName(environment));
}

}
