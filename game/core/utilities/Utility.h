#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/app/Global.h"
#include "engine/app/Random.h"
#include "engine/event/Query.h"

namespace core {

/// The app's toolbox.
class Utility {
public:
    /// Equal in content, whatever the order.
    template <class Map>
    static bool AreDictionariesEqual(const Map& dict1, const Map& dict2) {
        using Sorted =
            std::map<std::remove_const_t<typename Map::value_type::first_type>, typename Map::value_type::second_type>;
        return Sorted(dict1.begin(), dict1.end()) == Sorted(dict2.begin(), dict2.end());
    }

    /// The lower one of the two in the middle. Reorders the list, which must not be empty.
    template <class T>
    static T Median(std::vector<T>& list) {
        return NthOrderStatistic(list, (static_cast<int>(list.size()) - 1) / 2);
    }
    template <class List, class F>
    static double Median(const List& sequence, F getValue) {
        std::vector<double> values;
        for (const auto& item : sequence) values.push_back(getValue(item));
        return Median(values);
    }

    /// What would stand at index n in the sorted list.
    template <class T>
    static T NthOrderStatistic(std::vector<T>& list, int n, engine::Random* rnd = nullptr) {
        return NthOrderStatistic(list, n, 0, static_cast<int>(list.size()) - 1, rnd);
    }
    template <class T>
    static T NthOrderStatistic(std::vector<T>& list, int n, int start, int end, engine::Random* rnd) {
        while (true) {
            int pivot = Partition(list, start, end, rnd);
            if (pivot == n) return list[static_cast<size_t>(n)];
            if (n < pivot)
                end = pivot - 1;
            else
                start = pivot + 1;
        }
    }
    /// Brings what is not above the last element before it, and answers that one's new place.
    template <class T>
    static int Partition(std::vector<T>& list, int start, int end, engine::Random* rnd = nullptr) {
        if (rnd) Swap(list, end, rnd->Range(start, end + 1));
        int place = start;
        for (int i = start; i < end; ++i)
            if (!(list[static_cast<size_t>(end)] < list[static_cast<size_t>(i)])) Swap(list, i, place++);
        Swap(list, end, place);
        return place;
    }
    template <class T>
    static void Swap(std::vector<T>& list, int i, int j) {
        if (i != j) std::swap(list[static_cast<size_t>(i)], list[static_cast<size_t>(j)]);
    }

    /// Lower-case digits.
    static std::string ComputeSha256Hash(std::string_view rawData);
    /// Upper-case digits; characters outside ASCII count as "?".
    static std::string CreateMD5(std::string_view input);

    /// "1st", "12th"; below 1 the number alone.
    static std::string GetOrdinalString(int num);
    static std::string GetJoinedString(const std::vector<std::string>& parts, std::string_view seperators);
    /// For request ids, not for secrets.
    static std::string CreateRandomString(int stringLength);

    static bool IsFueCompleted() { return true; }
    static bool IsFueMatchCompleted();
    static void SetFueMatchCompleted();
    static bool IsFirstMatchCompleted() { return IsFueMatchCompleted(); }
    static bool IsStarterPackShown();
    static bool IsEditor() { return false; }

    /// Seconds left of the starter offer, answered by the shop.
    static inline engine::Global<engine::Query<int64_t>> GetOfferTimerValue;
};

}
