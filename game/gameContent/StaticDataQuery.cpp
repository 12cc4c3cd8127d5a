/*
 * Builds the query for a static table's request from the given country and the table's local and
 * remote versions.
 */
#include "game/gameContent/StaticDataQuery.h"

namespace gameContent {

api::QueryUtil::Pairs StaticDataQuery(StaticDataTypes table, const std::string& countryCode) {
    const DataVersions& versions = **DataVersions::Current;
    return {{"countryCode", countryCode},
            {"version", versions.GetLocalVersion(table)},
            {"refVersion", versions.GetRemoteVersion(table)},
            {"userRole", "REGULAR"}};
}

}
