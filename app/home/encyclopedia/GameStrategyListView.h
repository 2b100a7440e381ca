#pragma once

#include "kit/lists/FoldingList.h"

class Sprite;

/// Articles to read, each under its title.
class GameStrategyListView : public FoldingList {
public:
    explicit GameStrategyListView(Rect place);

protected:
    std::vector<Ref<Cell>> createRows(size_t article) override;

private:
    void addArticle(const std::string& title);
    void onChosenTitle(size_t article);

    std::vector<Sprite*> arrows_;
};
