#pragma once

#include "kit/lists/FoldingList.h"

class Sprite;

/// Articles to read, each under its title.
class GameStrategyListView : public FoldingList {
public:
    explicit GameStrategyListView(Rect place);

protected:
    std::vector<Ref<Cell>> createRows(size_t article) override;
    void showOpen(size_t article, bool open) override;

private:
    void addArticle(const std::string& title);

    std::vector<Sprite*> arrows_;
};
