/*
 * Runs the main button and the two page arrows of the book's screen. The main button has one
 * state, which picks both its text and the action of a click; the book's data decide that state
 * and which arrows are shown. Arrows slide and bounce around a remembered resting position, which
 * ConfigureLayout renews whenever the layout changes. Sequences for showing and hiding are
 * returned for the caller to play, while the press animation is played by the arrow itself.
 */
#include "modules/events_book_story/ui/screen/EventsBookStoryScreenButtons.h"

#include "core/screen/ScreenUtils.h"
#include "modules/common/text/LabelText.h"
#include "modules/events_book_story/Constants.h"
#include "modules/events_book_story/ui/screen/WindowBox.h"

namespace quillora::book {

using core::ScreenUtils;
using engine::RectTransform;
using engine::Vec2;
using MainButton = EventsBookStoryScreenMainButton;
using PageButton = EventsBookStoryScreenPageButton;

// ---- The main button

void MainButton::Subscribe(Actions actions) {
    _actions = std::move(actions);
    _click = _button->onClick.subscribe(this, &MainButton::OnButtonClick);
}

void MainButton::SetState(State state) {
    _currentState = state;
    object().setActive(state != State::Finished);
    // The hidden button keeps its old text, and a click in this state would match no action.
    if (state == State::Finished) return;
    const char* key = state == State::Play       ? "um_book_play"
                      : state == State::NextPage ? "um_book_story_next"
                                                 : "um_book_story_return";
    modules::ShowShaped(*_text, events::EventText(key, Constants::Type.Id, _eventId));
}

void MainButton::OnButtonClick() {
    if (_currentState == State::Play) _actions.Play();
    if (_currentState == State::ToTheCurrentPage) _actions.ToTheCurrentPage();
    if (_currentState == State::NextPage) _actions.NextPage();
}

// ---- An arrow

namespace {

// The last control value lies above 1, so a move runs a little past its goal and then settles
// back.
constexpr engine::Ease PositionCurveMobile = engine::bezier(0.64f, 0.04f, 0.35f, 1.2f),
                       PositionCurveTablet = engine::bezier(1, 1, 0.27f, 1.43f);
constexpr float MoveDuration = 0.3f;

}  // namespace

void PageButton::onCreated() {
    // The resting place as laid out in the scene, until ConfigureLayout computes another.
    _startAnchoredPosition = rect().anchoredPosition();
}

Vec2 PageButton::Outside(float distance) const {
    // Away from the book for positive distances: left for the previous button, right for the next.
    // A negative one leads towards the book.
    return _startAnchoredPosition + Vec2(_isPreviousButton ? -distance : distance, 0);
}

void PageButton::ConfigureLayout(const RectTransform& window, const RectTransform& leftPage,
                                 const RectTransform& rightPage) {
    constexpr Vec2 TabletSize{50, 50};
    // Back to rest before measuring: on a phone the present x is kept, so an arrow caught mid-move
    // or hidden would have its shifted place saved as the new resting one.
    StopAnimation();
    rect().setAnchoredPosition(_startAnchoredPosition);  // a hidden one stands outside
    const engine::Rect all = window.rectangle(), left = BoxIn(window, leftPage), right = BoxIn(window, rightPage);
    Vec2 place{window.localPoint(rect().position().xy()).x, (left.yMin() + left.yMax()) / 2};
    if (ScreenUtils::IsTablet()) {
        rect().setSize(TabletSize);
        // In portrait only the right page is in the middle of the screen.
        const float near = ScreenUtils::IsLandscape() ? left.xMin() : left.xMax();
        // Midway between the window's edge and the page's. In a window from -500 to 500 with pages
        // from -400 to 400, the landscape arrows stand at -450 and 450.
        place.x = _isPreviousButton ? (all.xMin() + near) / 2 : (all.xMax() + right.xMax()) / 2;
    }
    rect().setPosition({window.worldPoint(place), rect().position().z});
    // Read back after the world position is set, since the animations work with anchored
    // positions.
    _startAnchoredPosition = rect().anchoredPosition();
}

engine::Sequence PageButton::CreateAppearanceAnimation() {
    const bool isTablet = ScreenUtils::IsTablet();
    auto all = engine::sequence();
    all.call([=, this] {
        object().setActive(true);
        // Tablets slide a short way and fade in; phones come in from 147 away, fully opaque.
        rect().setAnchoredPosition(Outside(isTablet ? 20 : 147));
        _canvasGroup->setAlpha(isTablet ? 0 : 1);
    });
    all.append(engine::tween(0.f, 1.f,
                             [=, this](float way) {
                                 // Both ends are worked out anew at each step, so a resting
                                 // position changed during the slide is followed.
                                 const Vec2 from = Outside(isTablet ? 20 : 147);
                                 rect().setAnchoredPosition(from + (_startAnchoredPosition - from) * way);
                             })
                   .over(MoveDuration)
                   .ease(isTablet ? PositionCurveTablet : PositionCurveMobile));
    if (isTablet) all.join(engine::fade(_canvasGroup, 1).over(MoveDuration).ease(Constants::DefaultCurve));
    return all;
}

engine::Sequence PageButton::CreateHideAnimation() {
    const bool isTablet = ScreenUtils::IsTablet();
    auto all = engine::sequence();
    // Unlike in the appearance, the goal is fixed when the sequence is built, so the layout must
    // be settled by then.
    all.append(engine::move(this, Outside(isTablet ? 20 : 147))
                   .over(MoveDuration)
                   .ease(isTablet ? PositionCurveTablet : PositionCurveMobile));
    if (isTablet) all.join(engine::fade(_canvasGroup, 0).over(MoveDuration).ease(Constants::DefaultCurve));
    // Switched off only at the end; until then the arrow counts as shown for
    // CreateUpdatePageFlipButtonsState.
    all.call([this] { object().setActive(false); });
    return all;
}

engine::Sequence PageButton::CreateClick() {
    constexpr float Fade = 0.1f, Held = 0.2f;
    const auto show = [this](engine::Color tint) {
        // The button's own target comes first, then a graphic on the same object. With neither,
        // the sequence only waits.
        engine::Graphic* graphic = _button->targetGraphic().get();
        if (!graphic) graphic = _button->get<engine::Graphic>();
        if (graphic) graphic->fadeTint(tint, Fade);
    };
    return engine::sequence().call([=, this] { show(_button->tints().pressed); }).wait(Held).call([=, this] {
        show(_button->tints().normal);
    });
}

// On a phone the arrow dips 20 towards the book and returns to rest; on a tablet it stays in
// place. The emulated click adds the tint of a pressed button, alongside the dip if there is one.
void PageButton::PlayPressAnimation(bool shouldEmulateClick) {
    constexpr float Way = -20, Duration = 0.2f;
    auto all = engine::sequence();
    if (!ScreenUtils::IsTablet())
        all.append(engine::sequence()
                       .append(engine::move(this, Outside(Way)).over(Duration).ease(PositionCurveMobile))
                       .append(engine::move(this, _startAnchoredPosition).over(Duration).ease(PositionCurveMobile)));
    if (shouldEmulateClick) all.join(CreateClick());
    StopAnimation();
    _currentAnimation.play(std::move(all));
}

// ---- All of them

void EventsBookStoryScreenButtons::Initialize(std::uint32_t eventId) {
    // The exchange must come before Initialize, so that the new button gets the event's id.
    // Subscribe to the main button after this call, because a subscription made on the old one
    // goes with it.
    if (_mainButtonThemedStatesPrefab) ReplaceMainButtonWithThemedButton();
    _mainButton->Initialize(eventId);
}

void EventsBookStoryScreenButtons::ReplaceMainButtonWithThemedButton() {
    engine::Object& before = _mainButton->object();
    _mainButton = &_mainButtonThemedStatesPrefab.instantiate(before.parent());
    // Keeps the old button's place among its siblings. The old one is destroyed last, as its
    // parent and index are still read here.
    _mainButton->object().setSiblingIndex(before.siblingIndex());
    before.destroy();
}

void EventsBookStoryScreenButtons::DisableButtons() {
    // Stopped first, so that a running press animation doesn't go on moving a hidden arrow. The
    // main button stays visible and only stops reacting.
    StopAllAnimations();
    for (const auto& button : {_prevPageButton, _nextPageButton}) button->object().setActive(false);
    _mainButton->SetInteractable(false);
}

engine::Sequence EventsBookStoryScreenButtons::CreateUpdatePageFlipButtonsState(const EventsBookStoryPagesData& book,
                                                                                int pageIndex) {
    auto all = engine::sequence();
    const auto update = [&](PageButton& button, bool isWanted) {
        // An arrow already in the wanted state adds nothing, so the sequence may come back empty.
        // Changes to both arrows run side by side; a book with one page wants neither.
        if (button.object().active() == isWanted) return;
        all.join(isWanted ? button.CreateAppearanceAnimation() : button.CreateHideAnimation());
    };
    update(*_nextPageButton, !book.HasReachedUpBorder(pageIndex));
    update(*_prevPageButton, !book.HasReachedLowBorder(pageIndex));
    return all;
}

void EventsBookStoryScreenButtons::UpdatePlayButtonState(const EventsBookStoryPagesData& book, bool pageJustFinished) {
    using enum MainButton::State;
    // The order decides: when the last page has just been finished, Finished wins over NextPage,
    // as there is no page to go on to. NextPage in turn comes before the test of the open page,
    // which is finished by then and would give ToTheCurrentPage.
    _mainButton->SetState(book.HasFinishedAllPages()             ? Finished
                          : pageJustFinished                     ? NextPage
                          : book.IsCurrentPageFinishedOrLocked() ? ToTheCurrentPage
                                                                 : Play);
}

void EventsBookStoryScreenButtons::StopAllAnimations() {
    _prevPageButton->StopAnimation();
    _nextPageButton->StopAnimation();
}

}  // namespace quillora::book
