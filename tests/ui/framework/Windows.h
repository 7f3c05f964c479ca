#pragma once

#include <fstream>
#include <set>

#include "Player.h"
#include "engine/assets/Assets.h"
#include "engine/base/Registration.h"
#include "engine/platform/Device.h"
#include "ui/framework/windows/AbstractWindowController.h"
#include "ui/framework/windows/AbstractWindowViewController.h"
#include "ui/framework/windows/WindowsManager.h"

namespace quillora::ui {

/// What windows and their manager have told, in order.
inline std::vector<std::string> told;
/// Windows that have the input now.
inline std::multiset<std::string> withInput;

/// Windows for tests, one class for each letter.
template <char Name>
class TestView : public AbstractWindowView {
public:
    std::function<void()> Showing;

private:
    void OnUnsubscribe() override {}
    void ShowLogic(std::function<void()> onComplete) override {
        if (Showing) Showing();
        AbstractWindowView::ShowLogic(std::move(onComplete));
    }
    REFLECT(TestView, (AbstractWindowView))
};

template <char Name>
class TestWindow : public AbstractWindowController<TestView<Name>>, public IOpen<int> {
public:
    std::string ScreenId() const override { return {Name}; }
    void Open(const int& value) override {
        Tell("open " + std::to_string(value));
        if (Opening) Opening();
    }
    using AbstractWindowController<TestView<Name>>::View;
    std::function<void()> Opening, Showing;

protected:
    void OnInit() override { Tell("init"); }
    void OnShow(bool playAnimation, std::function<void()> onComplete) override {
        if (Showing) Showing();
        AbstractWindowControllerBase::OnShow(playAnimation, std::move(onComplete));
    }
    void OnSubscribe() override {
        EXPECT_FALSE(this->IsSubscribed());
        withInput.insert(ScreenId());
        Tell("subscribe");
    }
    void OnUnsubscribe() override {
        withInput.extract(ScreenId());
        Tell("unsubscribe");
    }
    void AfterShow() override { Tell("after show"); }
    void AfterHide() override { Tell("after hide"); }
    void OnFinalize() override { Tell("finalize"); }

private:
    void Tell(const std::string& what) const { told.push_back(Name + (" " + what)); }

    REFLECT(TestWindow, (AbstractWindowControllerBase))
};

/// The same as one component.
class SingleWindow : public AbstractWindowViewController {
public:
    std::string ScreenId() const override { return "S"; }
    /// What it does besides, by the names of its hooks.
    static inline std::map<std::string, std::function<void()>> Deeds;

protected:
    void OnInit() override { Do("OnInit"); }
    void AfterShow() override { Do("AfterShow"); }
    void ShowLogic(std::function<void()> onComplete) override {
        Do("ShowLogic");
        AbstractWindowViewController::ShowLogic(std::move(onComplete));
    }
    void HideLogic(std::function<void()> onComplete) override {
        Do("HideLogic");
        AbstractWindowViewController::HideLogic(std::move(onComplete));
    }
    void OnSubscribe() override { withInput.insert("S"); }
    void OnUnsubscribe() override { withInput.extract("S"); }

private:
    static void Do(const char* hook) {
        if (const auto deed = Deeds.find(hook); deed != Deeds.end()) deed->second();
    }

    REFLECT(SingleWindow, (AbstractWindowViewController))
};

template <char... Names>
struct RegisteredWindows {
    std::tuple<engine::Registered<TestView<Names>>...> views;
    std::tuple<engine::Registered<TestWindow<Names>>...> windows;
};

/// A folder for assets that a test writes, which are found beside the program's own.
class WrittenAssets {
public:
    WrittenAssets() {
        std::filesystem::remove_all(folder);
        std::filesystem::create_directories(folder);
    }
    ~WrittenAssets() { std::filesystem::remove_all(folder); }
    void Write(const std::string& name, const std::string& text) const {
        std::ofstream(folder / (name + ".json")) << text;
    }
    engine::ApplicationSettings Settings() const {
        engine::ApplicationSettings settings;
        settings.assets.insert(settings.assets.begin(), folder);
        return settings;
    }

    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("quillora-windows-test-" + std::to_string(::getpid()));
};

/// A scene with a windows manager.
class WindowsTest : protected WrittenAssets, public PlayerTest {
protected:
    WindowsTest() : PlayerTest(Settings()) {
        told.clear();
        withInput.clear();
        SingleWindow::Deeds.clear();
        manager.OpenWindow().subscribe(
            [](IWindowController& window) { told.push_back("opened " + window.ScreenId()); });
        manager.WindowClosed().subscribe(
            [](IWindowController& window) { told.push_back("closed " + window.ScreenId()); });
    }

    /// Writes a window's template. `view` are fields of its view, `more` further members.
    template <class View>
    std::string Template(const std::string& name, const std::string& view = "", const std::string& more = "") {
        Write(name, R"({ "name": ")" + name + R"(", "rect": { "stretch": "all" }, "Raycaster": {}, ")" +
                        engine::typeOf<View>().shortName() + R"(": {)" + view + "}" + more + "}");
        return '"' + name + '"';
    }
    void Catalog(const std::string& name, const std::string& members) {
        Write(name, R"({ "type": "UiSceneSettings", )" + members + "}");
    }
    /// Everything has to be written before the first one is read.
    static UiSceneSettingsBase& Read(const std::string& catalog) {
        return engine::app().assets().get<UiSceneSettingsBase>(catalog);
    }
    std::vector<std::string> Told() { return std::exchange(told, {}); }

    /// Grows and fades as popups do.
    static constexpr char Animated[] = R"(, "NimboPopupAnimation": { "back": "Back", "content": "Card" }, "children": [
        { "name": "Back", "rect": { "stretch": "all" }, "Image": { "color": "#00000080" } },
        { "name": "Card", "Image": {}, "CanvasGroup": {} } ])";

    WindowsManager& manager = screen.add<WindowsManager>();
};

}  // namespace quillora::ui
