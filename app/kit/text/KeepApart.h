#pragma once

class Node;

/// Writes words smaller that would run into their neighbours in the same line, or off the plate on which they
/// stand: a server may send longer ones than ours. Cards of lists, dialogs and their pages do it by themselves
/// once they are drawn; who writes something else there later does it anew. What has room stays as it is.
void keepApart(Node* ground);
