#include "campaign/chooser/ChapterListView.h"
#include "campaign/chooser/CountryView.h"
#include "campaign/chooser/EliteScrollPage.h"
#include "engine/world/Scene.h"
#include "engine/world/SceneQuery.h"
#include "shell/Doors.h"
#include "shell/NotificationData.h"
#include "tests/play/Play.h"

namespace {

class ChooserTest : public Play {
protected:
    void SetUp() override {
        start();
        enterGame();
        Scene::running()->removeAllChildren();
    }
    /// No screen offers them, so their doors lead straight to them.
    template<class T>
    T* open(const char* door) {
        Ref<Node> chooser = Doors::make(door, {}, [this](const Value& combatId) { chosen = combatId.toInt(); });
        Scene::running()->addChild(chooser);
        return dynamic_cast<T*>(chooser.get());
    }
    int64_t chosen = 0;
};

} // namespace

TEST_F(ChooserTest, ChaptersKeepTheirChosenStage) {
    auto* chooser = open<ChapterListView>("ChapterListView");
    play("chapter_3.png; see 章节没有开启; wait 2; 南阳");
    EXPECT_EQ(chosen, 104);
    play("chapter_2.png; 荥阳; chapter_1.png; see 南阳");
    EXPECT_EQ(chosen, 206);
    EXPECT_FALSE(SceneQuery::has("荥阳"));
    chooser->indicateCombat(203);
    EXPECT_TRUE(SceneQuery::find("荥阳"));
    EXPECT_EQ(chosen, 206);
}

TEST_F(ChooserTest, CitiesAreTakenChapterByChapter) {
    open<CountryView>("CountryView");
    play("country_1.png; wait 0.3");
    EXPECT_FALSE(SceneQuery::has("城池尚未占领"));
    play("country_2.png; see 城池尚未占领");
}

TEST_F(ChooserTest, EliteStagesComeEightToAPage) {
    auto* pages = open<EliteScrollPage>("EliteScrollPage");
    EXPECT_EQ(pages->getTotalCellNum(), 2);
    EXPECT_EQ(pages->getCurrentIndex(), 0);
    play("长社; 下曲阳; see 副本没有开启");
    EXPECT_EQ(chosen, 106);
    play("drag 800,300 300,300; wait 1");
    EXPECT_EQ(pages->getCurrentIndex(), 1);
    NotificationData::notify(EliteOpenEvent);
    EXPECT_EQ(pages->getCurrentIndex(), 1);
    EXPECT_TRUE(SceneQuery::has("酸枣"));
}
