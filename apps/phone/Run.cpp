/*
 * Moves servers, phones, pictures and sound forward together by one common step. Servers go first,
 * and pictures and recording follow the first phone, so the list of phones must not be empty. With
 * windows the desk sets the length of each step after the first; without them a step is 1/60
 * second, however long it takes.
 */
#include "apps/phone/Run.h"

#include <thread>

#include "engine/paint/Capture.h"
#include "engine/paint/Desk.h"
#include "engine/speaker/Recording.h"
#include "engine/speaker/Speaker.h"

using namespace engine;

namespace {

constexpr double frame = 1.0 / 60;

/// Saves a picture for every second.
struct Album {
    std::string folder;
    double seconds = 0;
    int pictures = 0;

    void Follow(Phone& phone, double step) {
        seconds += step;
        // Picture n is due once n seconds have passed: with two saved, the third waits for second
        // 3. A long step still saves only one, and later steps catch up.
        if (folder.empty() || phone.Done() || seconds < pictures + 1) return;
        phone.GetApp()([&] { SaveScreen(fmt::format("{}/{:03}.png", folder, ++pictures)); });
    }
};

}

int Run(const Options& options, const std::vector<Phone*>& phones, Servers* servers) {
    Album album{options.pictureFolder};
    std::optional<Recording> recording;
    if (!options.soundFile.empty()) recording.emplace(options.soundFile);
    auto allDone = [&] { return std::ranges::all_of(phones, &Phone::Done); };
    auto step = [&](double seconds) {
        if (servers) servers->Step(seconds);
        for (Phone* phone : phones) phone->Step(seconds);
        album.Follow(*phones.front(), seconds);
        if (recording) recording->Follow(phones.front()->GetApp(), seconds);
    };

    if (options.play) {
        Desk desk;
        Speaker speaker;
        for (Phone* phone : phones) desk.Open(phone->GetApp(), phone->Title());
        for (double seconds = frame; !allDone() && desk.HandleEvents(); seconds = desk.WaitForFrame()) {
            step(seconds);
            for (Phone* phone : phones) speaker.Play(phone->GetApp());
            desk.Show();
        }
    } else {
        while (!allDone()) {
            step(frame);
            if (options.realTime) std::this_thread::sleep_for(std::chrono::duration<double>(frame));
        }
    }
    return std::ranges::any_of(phones, &Phone::Failed) ? 1 : 0;
}
