// What the scene of the hint buttons and lives bars has in place of a game.

#include "engine/base/Registration.h"
#include "engine/object/RefReader.h"
#include "game/hint_button/LivesBarBase.h"
#include "platform/ads/AdsManager.h"
#include "screens/session/hints/HintButtons.h"

namespace gallery {

using namespace quillora;

class Hints : public game::IHintStorage {
public:
    explicit Hints(int count) : _count(count) {}
    int HintsCount() const override { return _count; }
    void SetHintsCount(int count) override { _countChanged.raise(_count = count); }
    bool IsFreeHints() const override { return false; }
    void SetFreeHints(bool) override {}
    engine::Event<int>& OnHintsCountChanged() override { return _countChanged; }
    engine::Event<bool>& OnIsFreeHintsChanged() override { return _freeChanged; }

private:
    int _count;
    engine::Event<int> _countChanged;
    engine::Event<bool> _freeChanged;
};

/// Its first video is ready after a second, and each is watched to its end in a frame.
class ShortVideos : public platform::AdsManager {
public:
    /// There may be only one.
    static std::shared_ptr<ShortVideos> Shared() {
        static std::weak_ptr<ShortVideos> known;
        auto videos = known.lock();
        if (!videos) known = videos = std::make_shared<ShortVideos>();
        return videos;
    }
    ShortVideos() {
        _video.play(engine::sequence().wait(1).call([this] { _isReady = true; }));
    }

    bool IsRewardedReady(const std::string&) override { return _isReady; }
    bool ShowRewardedVideo(const std::string&) override {
        _video.play(engine::sequence().wait(0.01f).call([this] {
            RewardedStateChanged().raise(platform::AdState::completed);
            RewardedStateChanged().raise(platform::AdState::closed);
        }));
        return true;
    }

private:
    bool _isReady = false;
    engine::Animation _video;
};

/// The simple button's hints are used at once; the selectable one waits for a second press.
class HintButtonExample : public engine::Component {
protected:
    void onStarted() override {
        auto* button = get<session::HintButtonBase>();
        _ads = ShortVideos::Shared();
        button->Init({_ads.get(), std::make_shared<Hints>(_hints), [] { return true; }, [this] { return _isOnline; }});
        if (get<session::HintButtonSimple>())
            button->HintRequested.subscribe(this, [button] { button->HintUseCallback(true); });
        if (_isPressed) engine::sequence().wait(1).call([this] { get<engine::Button>()->onClick.raise(); }).play(this);
    }

private:
    int _hints = 0;
    bool _isOnline = true, _isPressed = false;
    std::shared_ptr<ShortVideos> _ads;

    REFLECT(HintButtonExample, (engine::Component), _hints, _isOnline, _isPressed)
};

/// Has one count, and a second later the next.
class LivesBarExample : public engine::Component {
protected:
    void onStarted() override {
        get<game::LivesBarBase>()->SetCount(_count);
        engine::sequence().wait(1).call([this] { get<game::LivesBarBase>()->SetCount(_next); }).play(this);
    }

private:
    int _count = 0, _next = 0;

    REFLECT(LivesBarExample, (engine::Component), _count, _next)
};

const engine::Registered<HintButtonExample> hintButtonExample;
const engine::Registered<LivesBarExample> livesBarExample;

}  // namespace gallery
