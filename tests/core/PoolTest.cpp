/*
 * Tests two pools that reuse Image objects below a common parent. The fixture puts a, b and c
 * there and offers a template whose copies are called "new". Each test then takes and returns
 * objects and compares the names below the parent, where brackets mark the inactive ones.
 */
#include "core/pool/MonoPool.h"

#include <gtest/gtest.h>

#include "MadeAssets.h"
#include "engine/app/Application.h"
#include "engine/draw/Image.h"

namespace {

using namespace quillora::pool;
using engine::Image, engine::Object;

class PoolTest : public testing::Test {
protected:
    PoolTest() {
        for (const char* name : {"a", "b", "c"}) Object::create(name, _parent.get()).add<Image>();
    }
    /// What stands below the parent; in brackets what is off.
    std::string objects() const {
        std::string all;
        for (const Image* image : _parent->allInChildren<Image>()) {
            const Object& object = image->object();
            all += object.active() ? object.name() : "(" + object.name() + ")";
        }
        return all;
    }

    engine::Application _app;
    engine::Ref<Object> _parent = &Object::create("Parent");
    MadeAssets _assets{{{"picture.json", R"({ "name": "new", "Image": {} })"}}};
    engine::TemplateOf<Image> _picture{_assets.get<engine::Template>("picture")};
};

TEST_F(PoolTest, APoolTakesOverWhatIsThereAndNamesWhatItHandsOut) {
    MonoPool<Image> pool(_picture, _parent, true);
    EXPECT_EQ(objects(), "(a)(b)(c)");
    Image& first = pool.GetObject("1", true);
    pool.GetObject(true);
    pool.GetObject("3", false);
    // The three existing objects are used up, so this one is made from the template and then
    // named.
    pool.GetObject("4", true);
    EXPECT_EQ(objects(), "1b(3)4");
    pool.ReturnToPool(&first);
    // A second return is ignored; otherwise the same object would be handed out twice below.
    pool.ReturnToPool(&first);
    EXPECT_EQ(&pool.GetObject(true), &first);
    EXPECT_NE(&pool.GetObject(true), &first);
    EXPECT_EQ(objects(), "1b(3)4new");
}

TEST_F(PoolTest, AnExtendedPoolKnowsWhatIsOut) {
    Object& b = *_parent->find("b");
    b.setActive(false);
    MonoPoolExtended<Image> pool(_picture, _parent, true, true);
    EXPECT_EQ(pool.Active().size(), 2u);  // a and c
    // A reused object keeps its name in this pool: b doesn't become "old", while the newly made
    // one below is called "d".
    EXPECT_EQ(&pool.GetObject("old", true).object(), &b);
    pool.GetObject("d", true);
    pool.GetObject(true);
    // The index refers to the handed-out objects, now a, c, b, d and new, so 1 is c and nothing
    // new is made.
    EXPECT_EQ(pool.GetObject(true, 1).object().name(), "c");
    EXPECT_EQ(objects(), "abcdnew");
    // Keeps the first two, a and c, and takes back the rest.
    pool.ReturnToPool(2);
    EXPECT_EQ(objects(), "a(b)c(d)(new)");
    pool.GetObject(true, 2);
    pool.ReturnToPool(7);
    EXPECT_EQ(pool.Active().size(), 3u);
    // Returning changes the list of active objects, so a copy is passed.
    pool.ReturnToPool(std::vector(pool.Active()));
    EXPECT_EQ(objects(), "(a)(b)(c)(d)(new)");

    // One that the pool hasn't handed out.
    Image& stranger = Object::create("e", _parent.get()).add<Image>();
    pool.ReturnToPool(&stranger);
    // The object returned last is the first to be handed out again.
    EXPECT_EQ(&pool.GetObject(true), &stranger);
}

}  // namespace
