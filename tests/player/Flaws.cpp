/*
 * Looks over the active interface for faults of layout that a player would notice, and describes
 * each with the path of its object. flaws() goes through the labels first, where flawOf() names
 * one flaw at most, then through what can be pressed, for the safe area, and last through the
 * buttons, for others on top. The checks of place compare upright rectangles on the screen, made
 * by onScreen(). Nothing is changed or waited for, so the answer holds only for the moment of the
 * call.
 */
#include "player/Flaws.h"

#include <regex>

#include "engine/app/Application.h"
#include "engine/base/Log.h"
#include "engine/input/HitTest.h"
#include "engine/object/RectTransform.h"
#include "engine/platform/Device.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "player/Sight.h"
#include "ui/framework/banners/AbstractWindowContent.h"
#include "ui/framework/windows/WindowsManager.h"

namespace sight {

using namespace engine;

namespace {

/// In points: accents and descenders may reach that far out of a box that is just one line high.
constexpr float Overhang = 2;

Rect onScreen(const Object& object, Rect own) {
    // All four corners are needed, since a turned object's lowest and highest points may be any of
    // them: a box of 100 by 20, turned by 90 degrees, gives one of 20 by 100.
    Vec2 low = object.rect().worldPoint(own.min()), high = low;
    for (const Vec2 corner : {own.max(), Vec2{own.min().x, own.max().y}, Vec2{own.max().x, own.min().y}}) {
        const Vec2 point = object.rect().worldPoint(corner);
        low = {std::min(low.x, point.x), std::min(low.y, point.y)};
        high = {std::max(high.x, point.x), std::max(high.y, point.y)};
    }
    return Rect::between(low, high);
}

Rect onScreen(const Object& object) {
    return onScreen(object, object.rect().rectangle());
}

Rect wholeScreen() {
    const Vec2i size = app().device().screenSize();
    return {0, 0, float(size.x), float(size.y)};
}

bool holds(Rect outer, Rect inner, float slack) {
    // The slack widens the outer box on every side: with 0 to 100 and a slack of 2, an inner box
    // from -2 to 102 is held and one that ends at 103 is not.
    return inner.min().x >= outer.min().x - slack && inner.max().x <= outer.max().x + slack &&
           inner.min().y >= outer.min().y - slack && inner.max().y <= outer.max().y + slack;
}

/// Also while it is switched off, as under a popup.
bool canBeScrolled(const Object& object) {
    const auto* view = object.getInParents<ScrollView>();
    // Content that fits into its view can't be brought in by scrolling, so what lies in it is
    // judged like anything else. One pixel is left for rounding.
    return view && view->content() && !holds(onScreen(view->object()), onScreen(view->content()->object()), 1);
}

bool isWordCharacter(char32_t code) {
    // Only ASCII goes to isalnum, which takes no arbitrary code points. Characters beyond ž don't
    // count, so a line may break between them anywhere.
    return code < 0x80 ? std::isalnum(int(code)) : code >= U'À' && code <= U'ž';
}

bool isCutShort(const Label& label) {
    // A negative line marks a character that found no place. Spaces and control characters may be
    // dropped without harm.
    return std::ranges::any_of(label.characters(),
                               [](const Label::Character& each) { return each.line < 0 && each.code > U' '; });
}

bool breaksAWord(const Label& label) {
    const auto areTorn = [](const Label::Character& a, const Label::Character& b) {
        // A break after a hyphen or a space is fine, as only two word characters in a row count. A
        // character that was cut off has another line than its neighbour too, so flawOf() asks
        // isCutShort() first.
        return a.line != b.line && isWordCharacter(a.code) && isWordCharacter(b.code);
    };
    return std::ranges::adjacent_find(label.characters(), areTorn) != label.characters().end();
}

bool staysIn(Rect box, const Label& label) {
    for (std::size_t i = 0; i < label.characters().size(); ++i)
        if (label.characters()[i].visible &&
            !holds(box, onScreen(label.object(), label.shapeOf(i)), app().device().pixels(Overhang)))
            return false;
    return true;
}

/// The nearest stretched picture above the label that lies behind its middle: a button's face, a card, a bubble.
const Image* plateOf(const Label& label) {
    const auto plateOn = [&](const Object& object) -> const Image* {
        const auto* image = object.get<Image>();
        const bool isPlate = image && image->type() == Image::Type::Sliced && isVisible(*image) &&
                             onScreen(object).contains(middleOf(label));
        return isPlate ? image : nullptr;
    };
    for (const Object* object = label.object().parent(); object; object = object->parent()) {
        // At each level a child named Background goes before the object's own picture, as a face
        // is often a sibling of its label.
        for (std::size_t i = 0; i < object->childCount(); ++i)
            if (const Image* plate = plateOn(object->child(i)); plate && plate->object().name() == "Background")
                return plate;
        if (const Image* plate = plateOn(*object)) return plate;
        if (object->get<ScrollView>()) return nullptr;  // what lies below a list doesn't move with it
    }
    return nullptr;
}

const char* flawOf(const Label& label) {
    // Finds text keys that were never replaced, such as common_ok, and placeholders that were
    // never filled, such as {0}. A key must stand alone between spaces or the text's ends.
    static const std::regex key(R"((^|\s)[a-z0-9]+(_[a-z0-9]+)+($|\s)|\{\d\})", std::regex::icase);
    if (label.readsTags() && std::regex_search(label.plainText(), key)) return "is no text for players";
    if (isCutShort(label)) return "is cut short";
    if (breaksAWord(label)) return "breaks inside a word";
    if (!staysIn(onScreen(label.object()), label)) return "leaves its box";
    if (const Image* plate = plateOf(label); plate && !staysIn(onScreen(plate->object()), label))
        return "leaves its plate";
    if (!canBeScrolled(label.object()) && !staysIn(wholeScreen(), label)) return "leaves the screen";
    return nullptr;
}

/// A finger reaches some of it, or would if it were on the screen.
bool isOffered(const Component& button) {
    const auto graphics = button.object().allInChildren<Graphic>();
    if (std::ranges::none_of(graphics, [](const Graphic* graphic) { return isShown(*graphic); })) return false;
    const auto hit = graphicsAt(middleOf(button));
    // A hit test says nothing beyond the screen's edge, so there the button gets the benefit of
    // the doubt. On the screen the topmost graphic must be the button's own or lie within it.
    return !wholeScreen().contains(middleOf(button)) ||
           (!hit.empty() && hit.front()->object().isChildOf(button.object()));
}

/// It is on a whole page that waits beside the screen, to slide in.
bool waitsBeside(const Object& object) {
    const Rect place = onScreen(object), screen = wholeScreen();
    // A button is too narrow to pass by itself; one of its parents has to. On a screen 1000 wide,
    // a button at 1100 waits if its page reaches from 1000 to 2000.
    const bool isBeside = place.min().x >= screen.max().x - 1 || place.max().x <= screen.min().x + 1;
    return (isBeside && place.width >= screen.width - 1) || (object.parent() && waitsBeside(*object.parent()));
}

bool isOutsideSafeArea(const Component& button) {
    const Rect place = onScreen(button.object());
    const bool isBackdrop = holds(place, app().device().safeArea(), 1);
    // The hit test in isOffered() comes last, when the simpler reasons to excuse the button have
    // failed.
    return !isBackdrop && !holds(app().device().safeArea(), place, 1) && !canBeScrolled(button.object()) &&
           !waitsBeside(button.object()) && isOffered(button);
}

const Object& windowOf(const Object& part) {
    const bool isWindow = !part.parent() || part.parent()->get<quillora::ui::WindowsManager>();
    return isWindow ? part : windowOf(*part.parent());
}

bool isBackdrop(const Button& button) {
    return holds(onScreen(button.object()), app().device().safeArea(), 1);
}

template <class Layer>
bool areInOne(const Component& a, const Component& b) {
    // Two that have no such parent at all count as being in one.
    return a.getInParents<Layer>() == b.getInParents<Layer>();
}

/// A finger on its middle presses another button of the same window, and no popup or page has come over it.
bool isCovered(const Button& button) {
    if (isBackdrop(button) || !button.isInteractable() || canBeScrolled(button.object())) return false;
    const auto graphics = button.object().allInChildren<Graphic>();
    if (std::ranges::none_of(graphics, [](const Graphic* graphic) { return isVisible(*graphic); })) return false;
    const auto hit = graphicsAt(middleOf(button));
    const auto* pressed = hit.empty() ? nullptr : hit.front()->getInParents<Button>();
    // A backdrop on top belongs to something that was opened over the button, which is meant to be
    // out of reach then.
    if (!pressed || isBackdrop(*pressed)) return false;
    return !pressed->object().isChildOf(button.object()) && !button.object().isChildOf(pressed->object()) &&
           &windowOf(pressed->object()) == &windowOf(button.object()) && areInOne<Canvas>(*pressed, button) &&
           areInOne<quillora::ui::AbstractWindowContent>(*pressed, button);
}

std::string pathOf(const Object& object) {
    return object.parent() ? pathOf(*object.parent()) + "/" + object.name() : object.name();
}

}  // namespace

std::vector<std::string> flaws() {
    std::vector<std::string> found;
    for (const Label* label : labels())
        if (const char* flaw = flawOf(*label))
            found.push_back(fmt::format("{}: \"{}\" {}", pathOf(label->object()), label->plainText(), flaw));
    // Asks for the handler and not for Button, so that other things that take a press are checked
    // as well.
    for (const Component* each : active<Component>())
        if (dynamic_cast<const PointerDownHandler*>(each) && isOutsideSafeArea(*each))
            found.push_back(pathOf(each->object()) + ": is outside the safe area");
    for (const Button* each : active<Button>())
        if (isCovered(*each)) found.push_back(pathOf(each->object()) + ": lies under another button");
    return found;
}

Subscription onMissingText(std::function<void(const std::string&)> tell) {
    // The listener owns tell from here on; whatever tell refers to has to live as long as the
    // subscription.
    return Log::onEntry().subscribe([tell = std::move(tell)](const LogEntry& entry) {
        if (entry.message.starts_with("No text has the key")) tell(entry.message);
    });
}

}  // namespace sight
