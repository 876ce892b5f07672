#include "game/core/config/ConfigFetcher.h"

#include "engine/Play.h"
#include "engine/container/Context.h"
#include "engine/files/Resources.h"
#include "engine/files/TestFolder.h"
#include "platform/configuration/FolderConfiguration.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <fstream>

namespace Quillfen::Liftora {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::Pointee;
using Source = ConfigFetcher::Source;

namespace {
// Leaves its answer open until the test completes or fails it, so the test decides what happens
// before and after.
struct SlowService : Object, IRemoteConfiguration {
    Completion<Texts> answer;
    Task<Texts> Fetch(TimeSpan) override { return answer.GetTask(); }
};

struct ConfigFetcherTest : PlayTest {
    // Writes a small set of shipped tables and makes its folder the one place where resources are
    // found.
    ConfigFetcherTest() {
        std::filesystem::create_directories(folder / "BalanceTables");
        Write("BalanceTables/Bank_", "[1]");
        Write("BalanceTables/texts", "one<NEWLINE>two");
        Resources::SetFolders({folder.Path()});
    }
    ~ConfigFetcherTest() override { Resources::SetFolders({}); }

    void Write(std::string_view name, std::string_view text) {
        std::ofstream(folder / (std::string(name) + ".txt")) << text;
    }

    TestFolder folder;
    SlowService service;
    Context context;
    // Member initializers run in order, so service and context are ready here. The constructor's
    // body has not yet written the files, so the fetcher must not need them when it is built.
    ConfigFetcher& fetcher = [this]() -> ConfigFetcher& {
        context.Bind<IRemoteConfiguration>().To(service);
        context.Bind<ConfigFetcher>();
        return context.Get<ConfigFetcher>();
    }();
};
}

TEST_F(ConfigFetcherTest, TheServiceStandsBeforeTheShippedCopy) {
    // Waiting makes no sense before the fetching has started.
    EXPECT_THROW(fetcher.WaitFor(2).Result(), std::logic_error);
    fetcher.StartFetching();
    EXPECT_THROW(fetcher.Find(Source::Remote, "texts"), std::logic_error) << "it may still answer";
    // Keys are found whatever their case, and the mark for a new line becomes a carriage return
    // and a line feed.
    EXPECT_THAT(fetcher.Find(Source::Shipped, "Texts"), Pointee(std::string("one\r\ntwo")));
    const Task<> waits = fetcher.WaitFor(2);
    EXPECT_FALSE(waits.IsDone());
    service.answer.Complete(IRemoteConfiguration::Texts{{"TEXTS", "three"}, {"bank_more", "[2]"}, {"empty", " "}});
    EXPECT_TRUE(waits.IsDone());
    EXPECT_THAT(fetcher.Find(Source::Remote, "texts"), Pointee(std::string("three")));
    // A text of blanks alone counts as no text.
    EXPECT_EQ(fetcher.Find(Source::Remote, "empty"), nullptr);
    // Keys of both sources are joined, in lower case: the first is shipped, the second comes from
    // the service.
    EXPECT_THAT(fetcher.KeysWith("Bank_"), ElementsAre("bank_", "bank_more"));
    EXPECT_THROW(fetcher.StartFetching(), std::logic_error);
}

TEST_F(ConfigFetcherTest, WhatComesLateDoesNotCount) {
    fetcher.StartFetching();
    const Task<> waits = fetcher.WaitFor(2);
    // At 60 frames a second, 122 frames lie just beyond the limit of 2 seconds.
    Frames(60 * 2 + 2);
    EXPECT_TRUE(waits.IsDone());
    // The wait is over, so this answer is logged as too late and dropped; otherwise tables could
    // change under a running game.
    service.answer.Complete(IRemoteConfiguration::Texts{{"texts", "three"}});
    EXPECT_EQ(fetcher.Find(Source::Remote, "texts"), nullptr);
    EXPECT_THAT(log.lines, ElementsAre(HasSubstr("has not answered in 2 s"), HasSubstr("too late")));
}

TEST_F(ConfigFetcherTest, AFailingServiceLeavesTheShippedCopy) {
    fetcher.StartFetching();
    service.answer.Fail(std::make_exception_ptr(std::runtime_error("no way")));
    // A failure ends the wait at once, without the 2 seconds passing.
    EXPECT_TRUE(fetcher.WaitFor(2).IsDone());
    EXPECT_THAT(log.lines, ElementsAre(HasSubstr("no way")));
}

TEST(FolderConfiguration, HasAFileForEachKey) {
    TestFolder folder;
    std::ofstream(folder / "playerLevels.csv") << "exp\n";
    // The key is the file's name without its extension, in the case it was written.
    EXPECT_EQ(FolderConfiguration(folder.Path()).Fetch({}).Result(),
              (IRemoteConfiguration::Texts{{"playerLevels", "exp\n"}}));
    EXPECT_TRUE(FolderConfiguration(folder / "none").Fetch({}).Result().IsEmpty());
}

}
