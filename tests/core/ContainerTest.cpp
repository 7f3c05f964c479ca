/*
 * Checks how services are bound to contexts, found by type and started once what they need is
 * ready. Test services only log their number when they start and become ready when the test calls
 * Ready, so each test controls the order of events and compares it with the log. The fixture
 * registers one context with the global one, and further contexts come and go inside the tests.
 * Later tests cover waits made by hand, the lifetime of waits and services, and the contexts of
 * project and scene.
 */
#include <gtest/gtest.h>

#include "core/di/Exceptions.h"
#include "core/di/ProjectContext.h"
#include "engine/app/Application.h"
#include "engine/assets/Assets.h"
#include "engine/base/Log.h"
#include "engine/base/Registration.h"
#include "engine/object/Object.h"

namespace {

using namespace quillora::core;

// Shared by all services here and outlives a single test, so the fixture has to clear it.
std::vector<std::string> started;

/// A service that reports ready when the test says so.
template <int Number, class... Needs>
class Service : public VInitializeBase {
public:
    Service() { this->template DependOn<Needs...>(); }
    // Starting and being ready are two separate events: OnInitialize only logs, and dependants go
    // on waiting until this is called.
    void Ready() { SetInitialized(); }

protected:
    void OnInitialize() override { started.push_back(std::to_string(Number)); }

private:
    REFLECT(Service, (VInitializeBase))
};

using First = Service<1>;
using Second = Service<2, First>;
using Third = Service<3, Second, First>;
const engine::Registered<First> first;
const engine::Registered<Second> second;
const engine::Registered<Third> third;

class ISpeaker {
public:
    virtual ~ISpeaker() = default;
    virtual std::string Say() const = 0;
    REFLECT(ISpeaker, ())
};
class Speaker : public engine::Tracked, public ISpeaker {
public:
    explicit Speaker(std::string word = "plain") : _word(std::move(word)) {}
    // Used when the container builds the object itself. The word shows whether both arguments had
    // arrived: "built" if so, "missing" if one was null.
    explicit Speaker(engine::Ref<First> first, engine::Ref<Second> second)
        : _word(first && second ? "built" : "missing") {}
    std::string Say() const override { return _word; }

private:
    std::string _word;
    REFLECT(Speaker, (engine::Tracked, ISpeaker))
};
const engine::Registered<ISpeaker> speakerInterface;
const engine::Registered<Speaker> speaker;

class ContainerTest : public testing::Test {
protected:
    ContainerTest() {
        started.clear();
        ProjectContext::GetGlobalContext().RegisterContext(_context);
    }
    ~ContainerTest() override { ProjectContext::GetGlobalContext().UnregisterContext(_context); }

    // Declared before the context, so the application is made first and destroyed last.
    engine::Application _app;
    ContextBase _context;
};

TEST_F(ContainerTest, ServicesStartWhenAllTheyNeedIsReadyWhateverTheOrderOfBinding) {
    const auto a = std::make_shared<First>();
    const auto b = std::make_shared<Second>();
    // The services are bound in reverse order of need, and First is still absent. Nothing can
    // start, and Third and Second are the two that wait.
    _context.Bind(std::make_shared<Third>());
    _context.Bind(b);
    _context.Initialize();
    EXPECT_TRUE(started.empty());
    EXPECT_EQ(DependencyResolver::WhoWaits().size(), 2u);

    // The context is already initialised, so a service without needs starts as soon as it is
    // bound. Second still waits, because First has started but isn't ready.
    _context.Bind(a);
    EXPECT_EQ(started, std::vector<std::string>{"1"});
    a->Ready();
    EXPECT_EQ(started, (std::vector<std::string>{"1", "2"}));
    b->Ready();
    EXPECT_EQ(started, (std::vector<std::string>{"1", "2", "3"}));
    EXPECT_TRUE(DependencyResolver::WhoWaits().empty());
    // A service can become ready only once and be initialised only once; a second call of either
    // throws.
    EXPECT_THROW(b->Ready(), VMultipleInitializationException);
    EXPECT_THROW(a->Initialize(), VMultipleInitializationException);
}

TEST_F(ContainerTest, TenServicesStartInAnOrderThatSuitsThemAll) {
    using S1 = Service<11>;
    using S2 = Service<12, S1>;
    using S3 = Service<13>;
    using S4 = Service<14, S2, S3>;
    using S5 = Service<15, S4>;
    using S6 = Service<16, S1>;
    using S7 = Service<17, S6, S5>;
    using Silent = Service<18, S3>;
    using S9 = Service<19, Silent>;
    using S10 = Service<20, S7, S3>;
    const auto s1 = std::make_shared<S1>();
    const auto s2 = std::make_shared<S2>();
    const auto s3 = std::make_shared<S3>();
    const auto s4 = std::make_shared<S4>();
    const auto s5 = std::make_shared<S5>();
    const auto s6 = std::make_shared<S6>();
    const auto s7 = std::make_shared<S7>();
    _context.Bind(std::make_shared<S10>());
    _context.Bind(std::make_shared<S9>());
    _context.Bind(s7);
    _context.Bind(s5);
    _context.Bind(std::make_shared<Silent>());
    _context.Bind(s4);
    _context.Bind(s6);
    _context.Bind(s2);
    _context.Bind(s3);
    _context.Bind(s1);
    _context.Initialize();
    const auto place = [](int number) { return std::find(started.begin(), started.end(), std::to_string(number)); };
    // Services 11 and 13 have started by now. Ready on 13 lets 18 start, 11 lets 12 and 16 start,
    // and then 12, 14, 15 and 17 release 14, 15, 17 and 20 in turn. Service 18 is never made
    // ready, so 19 can't start.
    s3->Ready();
    s1->Ready();
    s6->Ready();
    s2->Ready();
    s4->Ready();
    s5->Ready();
    s7->Ready();
    for (const auto& [earlier, later] :
         {std::pair(11, 12), {12, 14}, {13, 14}, {14, 15}, {11, 16}, {15, 17}, {17, 20}, {13, 18}})
        EXPECT_LT(place(earlier), place(later)) << earlier << " before " << later;
    EXPECT_EQ(place(20) + 1, started.end());
    EXPECT_EQ(place(19), started.end());
    const auto waits = DependencyResolver::WhoWaits();
    ASSERT_EQ(waits.size(), 1u);
    // Only the beginning of each name is compared, up to the number, so the remaining template
    // arguments don't matter.
    EXPECT_TRUE(waits[0].starts_with("Service<19")) << waits[0];
    EXPECT_NE(waits[0].find(" waits for Service<18"), std::string::npos) << waits[0];
}

TEST_F(ContainerTest, EachTypeHasOneObjectAndTheFirstContextAnswers) {
    ContextBase later;
    // Binds the object both as ISpeaker and as Speaker, which is why BindLazy for Speaker is
    // refused below.
    _context.BindWithImplementation<ISpeaker>(std::make_shared<Speaker>("early"));
    later.Bind<ISpeaker>(std::make_shared<Speaker>("late"));
    ProjectContext::GetGlobalContext().RegisterContext(later);
    engine::Ref<ISpeaker> found;
    ASSERT_TRUE(ProjectContext::TryGetInstance(found));
    // The fixture registered its context before this one, and the earlier registration wins.
    EXPECT_EQ(found->Say(), "early");
    EXPECT_THROW(_context.Bind<ISpeaker>(std::make_shared<Speaker>()), VMultipleInstanceException);
    EXPECT_THROW(_context.BindLazy<Speaker>(), VMultipleInstanceException);
    EXPECT_THROW(_context.Bind(&engine::typeOf<First>(), Instance(std::make_shared<Speaker>())), std::invalid_argument);
    EXPECT_THROW(ProjectContext::GetGlobalContext().RegisterContext(later), VMultipleContextException);
    // The local context is destroyed before the fixture's destructor runs, so it has to be
    // unregistered here.
    ProjectContext::UnregisterContext(later);
}

TEST_F(ContainerTest, LazyObjectsAreMadeOnceAndUnloadedContextsAnswerNothing) {
    int asked = 0;
    // The factory gives nothing the first time. An empty answer isn't kept, so the next lookup
    // asks again; the object from the second call is kept, and asked stays at 2 for all later
    // lookups.
    _context.BindLazy<Speaker>([&] { return ++asked < 2 ? nullptr : std::make_shared<Speaker>(); });
    const Type type = &engine::typeOf<Speaker>();
    EXPECT_FALSE(_context.GetInstanceOfType(type));
    EXPECT_EQ(_context.GetInstanceOfType(type), _context.GetInstanceOfType(type));
    EXPECT_EQ(asked, 2);
    _context.Unload();  // never initialised: stays
    EXPECT_TRUE(_context.GetInstanceOfType(type));
    _context.Initialize();
    _context.Unload();
    EXPECT_FALSE(_context.GetInstanceOfType(type));
}

TEST_F(ContainerTest, ObjectsWithArgumentsAreBuiltWhenTheLastArgumentIsBound) {
    _context.BindConstructed<Speaker, First, Second>().As<ISpeaker>();
    _context.Bind(std::make_shared<First>());
    // One of two arguments isn't enough. They only have to be bound, not ready: neither service is
    // made ready in this test.
    EXPECT_FALSE(_context.GetInstanceOfType(&engine::typeOf<ISpeaker>()));
    _context.Bind(std::make_shared<Second>());
    EXPECT_EQ(_context.GetInstanceOfType(&engine::typeOf<ISpeaker>()).As<ISpeaker>()->Say(), "built");
}

TEST_F(ContainerTest, CallbacksWaitForEveryServiceTheyNameUntilStopped) {
    int ready = 0, bound = 0, stopped = 0;
    auto& global = ProjectContext::GetGlobalContext();
    // With false as the last argument the callback waits until the services are ready; with true
    // it is enough that they are bound. A Speaker has no ready state, so for it being bound is
    // enough in either case.
    CallWhenReady(global, [&](First&, ISpeaker&) { ++ready; }, false);
    CallWhenReady(global, [&](First&) { ++bound; }, true);
    CallWhenReady(global, [&](First&) { ++stopped; }, true)->Stop();
    const auto service = std::make_shared<First>();
    _context.Bind(service);
    EXPECT_EQ(bound, 1);
    _context.Bind<ISpeaker>(std::make_shared<Speaker>());
    EXPECT_EQ(ready, 0);
    service->Ready();
    EXPECT_EQ(ready, 1);
    EXPECT_EQ(stopped, 0);
}

TEST_F(ContainerTest, AServiceThatGoesWhileTheOthersComeIsWaitedForAgain) {
    std::string said;
    CallWhenReady(ProjectContext::GetGlobalContext(), [&](ISpeaker& speaker, First&) { said += speaker.Say(); }, true);
    {
        ContextBase scene;
        ProjectContext::GetGlobalContext().RegisterContext(scene);
        // Only the scene holds this speaker, so it is gone when the block ends. The wait must then
        // look for an ISpeaker again instead of calling back with a dead object once First
        // arrives.
        scene.Bind<ISpeaker>(std::make_shared<Speaker>("old"));
        ProjectContext::GetGlobalContext().UnregisterContext(scene);
    }
    _context.Bind(std::make_shared<First>());
    EXPECT_EQ(said, "");
    _context.Bind<ISpeaker>(std::make_shared<Speaker>("new"));
    EXPECT_EQ(said, "new");
}

TEST_F(ContainerTest, WhatWasFoundCountsAlsoWhenItsContextIsGone) {
    std::string said;
    CallWhenReady(ProjectContext::GetGlobalContext(), [&](ISpeaker& speaker, Second&) { said = speaker.Say(); }, true);
    _context.BindConstructed<Speaker, First, Second>();
    // Unlike in the test before, the test itself holds these two objects. They outlive the scene's
    // context, so what was found there still counts when Second completes both the callback and
    // the constructed Speaker.
    const auto held = std::make_shared<Speaker>("held");
    const auto argument = std::make_shared<First>();
    {
        ContextBase scene;
        ProjectContext::GetGlobalContext().RegisterContext(scene);
        scene.Bind<ISpeaker>(held);
        scene.Bind(argument);
        ProjectContext::GetGlobalContext().UnregisterContext(scene);
    }
    _context.Bind(std::make_shared<Second>());
    EXPECT_EQ(said, "held");
    EXPECT_EQ(_context.GetInstanceOfType(&engine::typeOf<Speaker>()).As<Speaker>()->Say(), "built");
}

/// Waits for nothing but the test.
struct Hand : IDependencyHandler {
    void Resolve(Resolved resolved) override { give = std::move(resolved); }
    // The full name is needed because the method hides the type of the same name.
    quillora::core::Type Type() const override { return &engine::typeOf<Speaker>(); }
    void Stop() override { give = nullptr; }
    Resolved give;
};

TEST_F(ContainerTest, ACallerCanAddAWaitOfItsOwn) {
    std::vector<std::string> said;
    const auto resolver = DependencyResolver::Create("test", [&](const std::vector<Instance>& found) {
        for (const Instance& one : found) said.push_back(one.As<Speaker>()->Say());
    });
    auto hand = std::make_unique<Hand>();
    // The resolver takes over ownership below, so the reference has to be taken before the move.
    Hand& first = *hand;
    const auto speaker = std::make_shared<Speaker>("second");
    resolver->AddDependency(std::move(hand)).AddDependency(Instance(speaker), &engine::typeOf<ISpeaker>());
    // Neither a null handler nor an object that isn't of the stated type is accepted. Both calls
    // throw and leave no wait behind, as the single entry in WhoWaits shows.
    EXPECT_THROW(resolver->AddDependency(std::unique_ptr<Hand>()), VDependencyException);
    EXPECT_THROW(resolver->AddDependency(Instance(speaker), &engine::typeOf<First>()), std::invalid_argument);
    resolver->Start();
    EXPECT_EQ(DependencyResolver::WhoWaits(), std::vector<std::string>{"test waits for Speaker"});
    const auto handed = std::make_shared<Speaker>("first");
    first.give(Instance(handed));
    // Objects arrive in the order in which their dependencies were added, not in the order found:
    // "second" was known from the start.
    EXPECT_EQ(said, (std::vector<std::string>{"first", "second"}));
}

TEST_F(ContainerTest, AWaitThatIsStoppedByWhatItFindsStaysStopped) {
    int complete = 0;
    std::shared_ptr<DependencyResolver> wait;
    // The last function runs for each object found and stops the wait from within. It captures
    // wait by reference, so the variable has to exist before Create and be filled before Start.
    wait = DependencyResolver::Create("test", [&](const auto&) { ++complete; }, [&](const Instance&) { wait->Stop(); });
    for (const quillora::core::Type type : {&engine::typeOf<First>(), &engine::typeOf<Second>()})
        wait->AddDependency(type, nullptr, true);
    wait->Start();
    _context.Bind(std::make_shared<Second>());
    EXPECT_TRUE(DependencyResolver::WhoWaits().empty());
    _context.Bind(std::make_shared<First>());
    EXPECT_EQ(complete, 0);
}

TEST_F(ContainerTest, AGivenObjectIsWaitedForWithoutBeingBound) {
    const auto given = std::make_shared<First>();
    int complete = 0;
    const auto wait = [&] {
        const auto resolver = DependencyResolver::Create("test", [&](const auto&) { ++complete; });
        resolver->AddDependency(Instance(given)).Start();
        return resolver;
    };
    // The returned resolver is dropped at once, yet its wait goes on and completes on Ready. The
    // second one is stopped, so it adds nothing to the count.
    wait();
    wait()->Stop();
    EXPECT_EQ(complete, 0);
    given->Ready();
    EXPECT_EQ(complete, 1);
    // The object is ready already, so this wait completes inside Start.
    wait();
    EXPECT_EQ(complete, 2);
}

struct Group : ScriptableContext {
    Group() { DependOn<Speaker>(); }
    void InitContainer() override { started.push_back("group"); }
};

TEST_F(ContainerTest, AWaitEndsWithItsContextAndKeepsNoServiceAlive) {
    auto group = std::make_unique<Group>();
    group->Initialize();
    group.reset();
    EXPECT_EQ(DependencyResolver::WhoWaits(), std::vector<std::string>());
    // What the group needed comes only after its destruction. A wait left behind would now call
    // into a deleted object.
    _context.Bind(std::make_shared<Speaker>());

    engine::Ref<First> service;
    std::shared_ptr<IStoppable> wait;
    {
        ContextBase context;
        context.Bind(std::make_shared<First>());
        // The Ref doesn't own the service: it turns null when the context, the only owner, goes.
        // The open wait mustn't keep the service alive either.
        service = context.GetInstanceOfType(&engine::typeOf<First>()).As<First>();
        wait = CallWhenReady(context, [](First&) {}, false);
    }
    EXPECT_FALSE(service);
    // Stopping must still be possible after the context of the wait has gone.
    wait->Stop();
}

class GameContext : public ProjectContext {
protected:
    void InitContainer() override { Container().Bind(std::make_shared<Speaker>("project")); }
    REFLECT(GameContext, (ProjectContext))
};
class MenuContext : public SceneContext {
protected:
    void InitContainer() override {
        Container().Bind(std::make_shared<Speaker>("scene"));
        Container().Bind<ISpeaker>(std::make_shared<Speaker>("menu"));
    }
    REFLECT(MenuContext, (SceneContext))
};

TEST(ProjectContextTest, TheProjectContextIsOneAndAnswersBeforeTheScenes) {
    engine::Application app;
    engine::Ref<Speaker> none;
    EXPECT_FALSE(ProjectContext::TryGetInstance(none));
    engine::Object::create("Project").add<GameContext>();
    const engine::Ref<engine::Object> second = &engine::Object::create("Second");
    // A second project context isn't accepted: its whole object is destroyed during add, which the
    // Ref shows by turning null.
    second->add<GameContext>();
    EXPECT_FALSE(second);

    engine::Object& scene = engine::Object::create("Menu");
    scene.add<MenuContext>();
    // Speaker is bound in both contexts and the project answers first. ISpeaker is bound only by
    // the scene, so it can't be found once the scene is destroyed.
    EXPECT_EQ(ProjectContext::GetInstance<Speaker>()->Say(), "project");
    EXPECT_EQ(ProjectContext::GetInstance<ISpeaker>()->Say(), "menu");
    scene.destroy();
    EXPECT_FALSE(ProjectContext::GetInstance<ISpeaker>());
    EXPECT_EQ(ProjectContext::GetInstance<Speaker>()->Say(), "project");
}

TEST_F(ContainerTest, WhatNeverStartsIsNamedAMinuteAfterTheFirstScene) {
    for (const char* scene : {"Consent", "Menu"}) _app.scenes().add(scene, "");
    _app.scenes().load(0);
    auto& project = engine::Object::create("Project").add<GameContext>();
    std::string report;
    // Collects every log message, so the checks below also demand that nothing else is logged
    // before the report.
    engine::Log::onEntry().subscribe(&project, [&](const engine::LogEntry& entry) { report += entry.message; });
    // First is never bound, so this callback is still waiting when the report is due.
    const auto wait = ProjectContext::AddCallback([](First&) {});
    _app.stepFor(100);
    // Time spent in the scene loaded first doesn't count, even 100 seconds of it; the minute runs
    // from the load of the second.
    EXPECT_EQ(report, "");
    _app.scenes().load(1);
    _app.stepFor(61);
    EXPECT_TRUE(report.starts_with("Some services have not started")) << report;
    wait->Stop();
}

}  // namespace
