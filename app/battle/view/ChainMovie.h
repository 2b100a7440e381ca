#pragma once

#include "engine/world/Node.h"

#include <string>
#include <vector>

class BaseEntity;

/// The lines between fighters of one side who are chained together, as long as they are.
class ChainMovie : public Node {
public:
    ChainMovie();

    void add(const BaseEntity& entity, const std::string& line);
    void forget(const BaseEntity& entity);

private:
    /// Follows the fighters.
    void update();
    void draw(size_t line, const BaseEntity& from, const BaseEntity& to);

    std::vector<const BaseEntity*> entitys_;
    std::string effect_;
};
