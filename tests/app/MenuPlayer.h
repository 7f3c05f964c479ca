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
};
