#pragma once

#include "Impatience.h"
#include "player/BoardPlayer.h"

/// A player who stops to look. A new screen joins the tour as a leg, in any file of this folder:
///
///     const Leg awards("awards", [](Tour& tour) {
///         tour.startInMenu();
///         tour.go("tab_awards", "awards_screen");
///         tour.look("empty");                          // awards-empty.png
///     });
class Tour : public BoardPlayer {
public:
    struct Settings {
        std::string device = "phone", language = "en-US";
        std::filesystem::path pictures;  ///< empty: none are saved
        Impatience* impatience = nullptr;
    };
    Tour(const Settings& settings, std::string leg);

    /// Lets the screen come to rest, then checks it (see `sight::flaws`) and saves its picture.
    void look(const std::string& name, float restSeconds = 1);
    /// The same at once and without a picture, for the many variants of one screen.
    void check(const std::string& name);
    /// For what is on its way and may be anywhere: only the picture.
    void glimpse(const std::string& name);

    int stops() const { return _stops; }
    /// With the texts that the game has asked for in vain.
    const std::vector<std::string>& flaws() const { return _flaws; }

protected:
    void watch() override;

private:
    const std::filesystem::path _pictures;
    const std::string _leg;
    int _stops = 0;
    std::vector<std::string> _flaws;
    engine::Subscription _warnings;
    Impatience* const _impatience;
};

/// A part of the tour that begins on a fresh device.
struct Leg {
    Leg(std::string name, std::function<void(Tour&)> walk) { all().emplace(std::move(name), std::move(walk)); }
    static std::map<std::string, std::function<void(Tour&)>>& all();
};
