#pragma once

#include "player/BoardPlayer.h"
#include "ui/framework/windows/WindowsManager.h"

/// A test of the whole game that knows its way through the menus.
class MenuTest : public BoardTest {
protected:
    using Texts = std::vector<std::string>;

    ~MenuTest() override {
        if (isRunning()) quit();
    }

    quillora::ui::WindowsManager& windows() const { return service<quillora::ui::WindowsManager>(); }

    /// For each analytics event of that name, two of its parameters as "first/second".
    static Texts reported(std::string_view event, std::string_view first, std::string_view second) {
        Texts all;
        for (const engine::Value& each : Journal::Events(event)) {
            const auto parameter = [&](std::string_view name) {
                return each.find(name) ? each.find(name)->asString() : "";
            };
            all.push_back(parameter(first) + "/" + parameter(second));
        }
        return all;
    }
};
