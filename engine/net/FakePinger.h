#pragma once

#include <map>
#include <vector>

#include "engine/app/App.h"
#include "engine/net/Pinger.h"

namespace engine {

/// Stands in for the network: a whole series is answered in the next frame.
class FakePinger : public Pinger {
public:
    /// The current app's, for a test to script.
    static std::shared_ptr<FakePinger> Use() {
        auto pinger = std::make_shared<FakePinger>();
        Current = pinger;
        return pinger;
    }

    /// The times of each host, used in turn; -1 is no answer. Any other host can't be found.
    std::map<std::string, std::vector<int64_t>> times;
    std::vector<Series> started;

    void Start(Series series, std::shared_ptr<PingListener> listener) override {
        started.push_back(series);
        App::Current().jobs.Post([count = series.count, listener, answers = times[series.host]] {
            if (answers.empty()) return listener->onPingException("Unknown host", 0);
            for (int index = 0; index < count; ++index) listener->onPing(answers[index % answers.size()], index);
        });
    }
};

}
