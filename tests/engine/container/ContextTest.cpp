/*
 * Checks how a context makes objects, fills their members, shares them with other contexts and
 * gives them up. The fixture holds one context; tests bind classes into it, ask for them with Get,
 * Find or New, and compare addresses to see which requests lead to the same object. Counted keeps
 * one tally of living objects for all tests, and they compare it with exact numbers, so an object
 * left over from an earlier test would upset a later one.
 */
#include "engine/Play.h"

#include "engine/container/Context.h"

namespace engine {
namespace {

struct IWallet; // to be injected, a class need only be declared
class Customer : public Object {
public:
    Inject<IWallet> wallet{this, "Main"};
};
class Visitor : public Object {
public:
    InjectOptional<IWallet> wallet{this};
    InjectLate<IWallet> late{this};
};

struct IWallet {
    virtual ~IWallet() = default;
    virtual int Coins() const = 0;
};
struct IShop {
    virtual ~IShop() = default;
    virtual int Prices() const = 0;
};

struct Counted : Object {
    Counted() { ++living; }
    ~Counted() override { --living; }
    static inline int living = 0;
};

struct Receipt : Counted {};

// Wallet and Shop need each other, so neither can be made and filled completely before the other
// is begun.
class Wallet : public Counted, public IWallet {
public:
    Inject<IShop> shop{this};
    Inject<Receipt> receipt{this};
    int hooks = 0;

private:
    int Coins() const override { return 5; }
    // Adds the shop's answer, which is 1, so hooks counts the fillings and also proves that shop
    // was set before the hook ran.
    void OnInjected() override { hooks += shop->Prices(); }
};

class Shop : public Counted, public IShop {
public:
    Inject<IWallet> wallet{this};
    Inject<Receipt> receipt{this};
    int hooks = 0;

private:
    int Prices() const override { return 1; }
    void OnInjected() override { ++hooks; }
};

class ContextTest : public PlayTest {
protected:
    Owned<Context> app = Make<Context>();
};

TEST_F(ContextTest, TwoThatNeedEachOtherAreFilledOnce) {
    app->Bind<Receipt>().PerRequest();
    // Bound under the interface and the class together, so that Get by class and Find by interface
    // lead to one object.
    app->Bind<IWallet, Wallet>().To<Wallet>();
    app->Bind<IShop, Shop>().To<Shop>();

    Wallet& wallet = app->Get<Wallet>();
    Shop& shop = app->Get<Shop>();
    EXPECT_EQ(wallet.shop.Get(), &shop);
    EXPECT_EQ(shop.wallet.Get(), &wallet);
    EXPECT_EQ(app->Find<IWallet>(), &wallet);
    EXPECT_NE(wallet.receipt.Get(), shop.receipt.Get());
    EXPECT_EQ(wallet.hooks, 1);
    EXPECT_EQ(shop.hooks, 1);
    // One wallet, one shop and a receipt of its own for each of them: 1 + 1 + 2.
    EXPECT_EQ(Counted::living, 4);

    // Filling by hand runs the hook again, even on an object that the context has filled before.
    app->Inject(wallet);
    EXPECT_EQ(wallet.hooks, 2);
    app = nullptr;
    Frames(1);
    EXPECT_EQ(Counted::living, 0);
}

enum class Zone { Gym, Mail };

TEST_F(ContextTest, NamesAndSharingDecideWhatIsFound) {
    const Owned<Context> gym = Make<Context>();
    app->Bind<Receipt>("Shared").Shared();
    app->Bind<Receipt>("Own");
    app->Bind<Receipt>(Zone::Mail);
    gym->Bind<Receipt>("Own");
    gym->Bind<Receipt>("Ads").Shared();

    EXPECT_EQ(&gym->Get<Receipt>("Shared"), &app->Get<Receipt>("Shared"));
    EXPECT_NE(&gym->Get<Receipt>("Own"), &app->Get<Receipt>("Own"));
    // Sharing works both ways: app finds what gym shares, just as gym found what app shares. "Own"
    // is bound in both without sharing, so each context keeps to its own receipt.
    EXPECT_EQ(&app->Get<Receipt>("Ads"), &gym->Get<Receipt>("Ads"));
    EXPECT_TRUE(app->IsBound<Receipt>(Zone::Mail));
    EXPECT_FALSE(gym->IsBound<Receipt>(Zone::Mail));
    EXPECT_FALSE(app->IsBound<Receipt>(Zone::Gym));
    EXPECT_FALSE(app->IsBound<Receipt>());
}

class Asker : public Counted {
public:
    Inject<Context> context{this};
};

TEST_F(ContextTest, ASharedObjectBelongsToItsBinderAndOnePerRequestToTheAsker) {
    const Owned<Context> gym = Make<Context>();
    app->Bind<Asker>("One").Shared();
    app->Bind<Asker>("Each").PerRequest().Shared();
    EXPECT_EQ(gym->Get<Asker>("One").context.Get(), app.get());
    const Owned<Asker> each = gym->New<Asker>("Each");
    EXPECT_EQ(each->context.Get(), gym.get());
    // Get is for the one object that a context keeps, New for a fresh one that the caller owns.
    // Each refuses a binding of the other kind.
    EXPECT_THROW(gym->Get<Asker>("Each"), ServiceError);
    EXPECT_THROW(gym->New<Asker>("One"), ServiceError);
}

class Purse : public Object, public IWallet {
public:
    explicit Purse(int coins = 0)
        : coins_(coins) {}
    int Coins() const override { return coins_; }

private:
    int coins_;
};

// Returns the text of the expected error, or "no error" when the call comes back normally. An
// exception of another class is not caught here and fails the test by itself.
template <class Error, class Call> std::string ErrorOf(const Call& call) {
    try {
        call();
    } catch (const Error& error) { return error.what(); }
    return "no error";
}

TEST_F(ContextTest, MissingServicesAreNamed) {
    Customer customer;
    EXPECT_THAT(ErrorOf<GoneError>([&] { customer.wallet->Coins(); }),
                AllOf(HasSubstr("Customer."), HasSubstr("IWallet \"Main\"")));
    EXPECT_THAT(ErrorOf<ServiceError>([&] { app->Inject(customer); }),
                AllOf(HasSubstr("Customer needs"), HasSubstr("IWallet \"Main\", which is not bound")));
    EXPECT_THAT(ErrorOf<ServiceError>([&] { app->Get<IWallet>(); }), HasSubstr("IWallet is not bound"));

    Owned<Purse> purse = Make<Purse>(3);
    // Binds the object without handing it over. purse stays the owner, so that resetting it below
    // ends the object while the binding remains.
    app->Bind<IWallet>("Main").To(*purse);
    app->Inject(customer);
    EXPECT_EQ(customer.wallet->Coins(), 3);
    purse = nullptr;
    EXPECT_FALSE(customer.wallet);
    EXPECT_THROW(customer.wallet->Coins(), GoneError);
    EXPECT_EQ(app->Find<IWallet>("Main"), nullptr);
    EXPECT_TRUE(app->IsBound<IWallet>("Main"));
    EXPECT_THAT(ErrorOf<ServiceError>([&] { app->Inject(customer); }), HasSubstr("gone"));
}

TEST_F(ContextTest, LateMembersFollowTheBindings) {
    Visitor visitor;
    app->Inject(visitor);
    EXPECT_FALSE(visitor.wallet);
    EXPECT_FALSE(visitor.late);
    // This purse is handed over to the binding. The next binding of the same key takes its place,
    // and late asks anew at each use: it sees 1, then 2, then nothing.
    app->Bind<IWallet>().To(Make<Purse>(1));
    EXPECT_EQ(visitor.late->Coins(), 1);
    app->Bind<IWallet>().To(Make<Purse>(2));
    EXPECT_EQ(visitor.late->Coins(), 2);
    app->Unbind<IWallet>();
    EXPECT_FALSE(visitor.late);
    EXPECT_FALSE(visitor.wallet); // only asked when it was filled
}

class Endless : public Object {
public:
    Inject<Endless> next{this};
};
class Broken : public Counted {
public:
    Inject<IWallet> wallet{this};
};

TEST_F(ContextTest, WhatCannotBeMadeIsAnErrorEachTime) {
    app->Bind<Endless>().PerRequest();
    EXPECT_THROW(app->New<Endless>(), ServiceError);
    app->Bind<Broken>();
    // Done twice, because a failed attempt must not leave a half filled object that the second Get
    // would take for a finished one.
    for (int time = 0; time < 2; ++time) EXPECT_THROW(app->Get<Broken>(), ServiceError);
    app->Bind<IWallet>();
    EXPECT_THAT(ErrorOf<ServiceError>([&] { app->Get<Broken>(); }), HasSubstr("IWallet is bound to no class"));
    Frames(1);
    // None of the three failed calls of Get may leave a Broken alive.
    EXPECT_EQ(Counted::living, 0);
    app->Bind<IWallet>().To<Purse>();
    EXPECT_EQ(app->Get<Broken>().wallet->Coins(), 0);
}

std::vector<std::string> ends;

class Lower : public Counted {
public:
    Inject<Context> context{this};

private:
    void OnEnd() override { ends.push_back(context ? "lower" : "lower alone"); }
};
class Upper : public Counted {
    Inject<Lower> lower{this};
    void OnEnd() override {
        ends.push_back(lower ? "upper" : "upper alone");
        // Thrown after the note is written. The failure must become a line in the log and must not
        // keep Lower from ending.
        throw std::runtime_error("oh no");
    }
};

TEST_F(ContextTest, TheEndComesFirstForThoseWhoNeedOthers) {
    app->Bind<Lower>();
    app->Bind<Upper>();
    app->Get<Upper>();
    app = nullptr;
    // Upper needs Lower, so it ends first and still finds it; Lower in turn still finds its
    // context. The exchange empties the shared list for whoever uses it next.
    EXPECT_THAT(std::exchange(ends, {}), ElementsAre("upper", "lower"));
    EXPECT_THAT(log.lines, ElementsAre(HasSubstr("Upper.OnEnd failed: oh no")));
}

}
}
