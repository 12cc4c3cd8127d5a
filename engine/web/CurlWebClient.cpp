/*
 * Runs web requests on one background thread around a libcurl multi handle. Send gives a transfer
 * to the worker, which opens it, adds its handle to the multi handle and keeps it in a map until
 * curl reports its end; a redirect sends it through the same steps again. Answers go back as jobs
 * posted to the app. The mutex guards the list of added transfers, the stopping flag and the
 * lifetime of the multi handle.
 */
#include "engine/web/CurlWebClient.h"

#include <curl/curl.h>
#include <signal.h>

#include <mutex>
#include <thread>
#include <unordered_map>
#include <utility>
#include <vector>

#include "engine/app/App.h"
#include "engine/web/CurlTransfer.h"

namespace engine {

class CurlWebClient::Worker {
public:
    explicit Worker(Settings settings) : settings_(std::move(settings)), multi_(curl_multi_init()) {
        thread_ = app_.StartThread([this](std::stop_token) { Run(); });
    }

    void Add(std::shared_ptr<CurlTransfer> transfer) {
        std::lock_guard lock(mutex_);
        added_.push_back(std::move(transfer));
        curl_multi_wakeup(multi_);
    }

    void Wake() {
        std::lock_guard lock(mutex_);
        // The web thread clears multi_ as it ends, and a transfer's wake callback can still come
        // after that.
        if (multi_) curl_multi_wakeup(multi_);
    }

    void Stop() {
        std::unique_lock lock(mutex_);
        stopping_ = true;
        curl_multi_wakeup(multi_);
        // The web thread takes this mutex on its way out, so joining while holding it would never
        // return.
        lock.unlock();
        thread_.join();
    }

private:
    void Run() {
        BlockPipeSignal();
        while (BeginAdded()) {
            int running = 0, waiting = 0;
            curl_multi_perform(multi_, &running);
            // Removing a handle invalidates its message, so End gets the handle and the result by
            // value.
            while (CURLMsg* message = curl_multi_info_read(multi_, &waiting))
                if (message->msg == CURLMSG_DONE) End(message->easy_handle, message->data.result);
            // Sleeps for up to 10 seconds. Add, Wake and Stop cut that short, and a wakeup sent
            // before the poll starts makes it return at once, so none is lost.
            curl_multi_poll(multi_, nullptr, 0, 10000, nullptr);
        }
        for (auto& [handle, transfer] : running_) {
            curl_multi_remove_handle(multi_, handle);
            transfer->Fail("The web client was closed");
            Answer(std::move(transfer));
        }
        // Under the lock, Wake sees either a live handle or null, not one being freed.
        std::lock_guard lock(mutex_);
        curl_multi_cleanup(std::exchange(multi_, nullptr));
    }

    // A server that hangs up must not end the process.
    static void BlockPipeSignal() {
        sigset_t signals;
        sigemptyset(&signals);
        sigaddset(&signals, SIGPIPE);
        pthread_sigmask(SIG_BLOCK, &signals, nullptr);
    }

    // False when the client is closing: what was added is then answered with the rest.
    bool BeginAdded() {
        std::vector<std::shared_ptr<CurlTransfer>> added;
        std::unique_lock lock(mutex_);
        added.swap(added_);
        // Read under the same lock as the swap, so what was added before Stop is still begun and
        // then failed by Run.
        bool stopping = stopping_;
        lock.unlock();
        for (auto& transfer : added) Begin(std::move(transfer));
        return !stopping;
    }

    void Begin(std::shared_ptr<CurlTransfer> transfer) {
        void* handle = transfer->Open(settings_);
        if (!handle) return Answer(std::move(transfer));
        curl_multi_add_handle(multi_, handle);
        running_.emplace(handle, std::move(transfer));
    }

    void End(void* handle, int result) {
        // Leaves the map first, because after a redirect Begin enters the transfer again under the
        // handle that Open returns.
        auto transfer = std::move(running_.extract(handle).mapped());
        curl_multi_remove_handle(multi_, handle);
        if (transfer->Close(result))
            Answer(std::move(transfer));
        else
            Begin(std::move(transfer));
    }

    void Answer(std::shared_ptr<CurlTransfer> transfer) {
        // The job shares ownership, so the transfer lives until it is delivered.
        app_.jobs.Post([transfer = std::move(transfer)] { transfer->Deliver(); });
    }

    App& app_ = App::Current();
    Settings settings_;
    CURLM* multi_;
    std::mutex mutex_;
    std::vector<std::shared_ptr<CurlTransfer>> added_;
    bool stopping_ = false;
    std::unordered_map<void*, std::shared_ptr<CurlTransfer>> running_; // web thread only
    std::jthread thread_;
};

static bool IsOver(const std::weak_ptr<WebCall>& call) {
    auto alive = call.lock();
    return !alive || alive->IsDone();
}

CurlWebClient::CurlWebClient(Settings settings) {
    // Has to come before the worker, whose constructor already creates a multi handle.
    curl_global_init(CURL_GLOBAL_DEFAULT);
    worker_ = std::make_shared<Worker>(std::move(settings));
}

CurlWebClient::~CurlWebClient() { worker_->Stop(); }

std::shared_ptr<WebCall> CurlWebClient::Send(WebRequest request, WebAnswer onAnswer) {
    // A weak pointer, since the worker holds the transfers and a strong one back would make a
    // cycle.
    auto wake = [worker = std::weak_ptr(worker_)] {
        if (auto alive = worker.lock()) alive->Wake();
    };
    auto transfer = std::make_shared<CurlTransfer>(std::move(request), std::move(onAnswer), wake);
    // Dropping finished calls on each send keeps the list from growing for good.
    std::erase_if(calls_, IsOver);
    calls_.push_back(transfer);
    worker_->Add(transfer);
    return transfer;
}

bool CurlWebClient::IsBusy() const { return !std::ranges::all_of(calls_, IsOver); }

}
