#pragma once

#include <array>

#include "Tour.h"

/// The way of a new player into a live event: its invitation, and then its tutorial.
struct FirstVisit {
    std::function<std::string(const char* key)> text;
    const char *accept, *next, *done;    ///< keys of the buttons
    std::array<const char*, 3> pages{};  ///< what the tutorial's pictures are called
    const char* tutorial = "events_tutorial_common";

    /// Ends where the tutorial does.
    void walk(Tour& tour) const {
        tour.waitForScreen("g_promo_popup");
        tour.look("invitation");
        tour.tapText(text(accept));
        tour.waitForScreen(tutorial);
        for (const char* page : pages) {
            tour.look(std::string("tutorial_") + page, 1.9f);
            tour.tapText(text(page == pages.back() ? done : next));
        }
    }
};
