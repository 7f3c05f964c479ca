/*
 * Checks how UI catalogs choose a template by class, device and orientation, and how their prefabs
 * are replaced and copied. The tests write small JSON catalogs in the plain, lazy and aggregate
 * forms, read them back and compare the name of the template found. Two window views, one derived
 * from the other, show in which direction a search follows inheritance.
 */
#include "Windows.h"
#include "ui/framework/templates/UiSceneSettings.h"
#include "ui/framework/templates/UiSceneSettingsLazy.h"

namespace quillora::ui {

namespace {

using Orientation = NimboScreenOrientation;

// Reflection names AbstractWindowView as the parent and leaves out TestView<'G'>. That is why the
// last case of the table, which asks for TestView<'G'>, finds nothing although Base derives from
// it in C++.
class Base : public TestView<'G'> {
    REFLECT(Base, (AbstractWindowView))
};
class Derived : public Base {
    REFLECT(Derived, (Base))
};
const engine::Registered<Base> base;
const engine::Registered<Derived> derived;

// No template becomes an empty name, so the table can expect "" where nothing is found.
std::string nameOf(engine::Template* found) {
    return found ? found->name() : "";
}

class CatalogsTest : public WindowsTest {
protected:
    // The name is inserted as it is, so it must already be a JSON value. The type is Base for each
    // entry, which lets the lazy catalog answer by this string.
    std::string Lazy(const std::string& name) { return R"({ "Object": )" + name + R"(, "TypeStr": "Base" })"; }
};

TEST_F(CatalogsTest, TheBestTemplateForTheDeviceIsFound) {
    const std::string upright = Template<Base>("upright", R"("orientation": "Portrait")"), any = Template<Base>("any"),
                      tablet = Template<Derived>("tablet", R"("orientation": "Landscape")");
    Catalog("plain",
            R"("phone": { "Windows": [)" + upright + "," + any + R"(] }, "tablet": { "Windows": [)" + tablet + "] }");
    Catalog("narrow", R"("phone": { "Windows": [)" + upright + R"(] }, "tablet": { "Windows": [)" + tablet + "] }");
    Write("lazy",
          R"({ "type": "UiSceneSettingsLazy", "phone": { "Views": [)" + Lazy(upright) + "," + Lazy(any) + "] } }");
    // The null entry has to be passed over. The order matters: for Base on a tablet in landscape,
    // "plain" alone would give "tablet", but "lazy" comes first and its "upright" wins.
    Write("both", R"({ "type": "UiSceneSettingsAggregate", "uiSettingsList": [null, "lazy", "plain"] })");

    const engine::TypeInfo &baseType = engine::typeOf<Base>(), &derivedType = engine::typeOf<Derived>();
    // The device counts before the orientation: "narrow" on a phone in landscape gives the phone's
    // portrait template, not the tablet's landscape one. The other device is searched only if the
    // asked one has nothing that fits, as for Derived in "plain" on a phone.
    const struct {
        const char* catalog;
        const engine::TypeInfo& type;
        bool isTablet;
        Orientation orientation;
        const char* found;
    } cases[] = {
        {"plain", baseType, false, Orientation::Portrait, "upright"},
        {"plain", baseType, false, Orientation::Landscape, "any"},
        {"plain", baseType, true, Orientation::Portrait, "tablet"},      // also for classes it derives from
        {"plain", derivedType, false, Orientation::Portrait, "tablet"},  // of the other device
        {"narrow", baseType, false, Orientation::Landscape, "upright"},
        {"lazy", baseType, true, Orientation::Landscape, "upright"},
        {"lazy", derivedType, false, Orientation::Portrait, "upright"},  // for classes that derive from it
        {"both", baseType, true, Orientation::Landscape, "upright"},
        {"plain", engine::typeOf<TestView<'G'>>(), false, Orientation::Portrait, ""},
    };
    for (const auto& c : cases)
        EXPECT_EQ(nameOf(Read(c.catalog).GetView(c.type, c.isTablet, c.orientation)), c.found)
            << c.catalog << " " << c.type.shortName() << (c.isTablet ? " tablet " : " phone ")
            << static_cast<int>(c.orientation);
}

TEST_F(CatalogsTest, TemplatesAreReplacedAndCopied) {
    Catalog("plain", R"("phone": { "UiPrefabs": [)" + Template<Derived>("old") + "] }");
    Template<Derived>("new");
    const engine::Ref<UiSceneSettings> held = dynamic_cast<UiSceneSettings*>(&Read("plain"));
    UiSceneSettings& plain = *held;
    auto& replacement = engine::app().assets().get<engine::Template>("new");
    EXPECT_FALSE(plain.ReplacePrefab(engine::typeOf<Base>(), replacement, false)) << "only for the very class";
    // The prefab stands in the phone part, so replacing it for the tablet fails. Looking it up is
    // more lenient: GetPrefab below asks for the tablet and still finds it.
    EXPECT_FALSE(plain.ReplacePrefab(engine::typeOf<Derived>(), replacement, true));
    EXPECT_TRUE(plain.ReplacePrefab(engine::typeOf<Derived>(), replacement, false));
    EXPECT_EQ(nameOf(plain.GetPrefab(engine::typeOf<Base>(), true)), "new");

    UiSceneSettingsLazy lazy;
    lazy.CopyFrom(plain);
    // The copy lists the same prefabs for the phone and, like its source, none for the tablet.
    EXPECT_EQ(lazy.GetAllPrefabs(false), plain.GetAllPrefabs(false));
    EXPECT_TRUE(lazy.GetAllPrefabs(true).empty());
}

}  // namespace

}  // namespace quillora::ui
