#pragma once

class Display;

/// What the game takes of the processor on its way from the start to the town, without a server, and there.
struct GameFigures {
    double splash;    ///< seconds from the program's first moment to its first picture
    double gate;      ///< seconds from there to the list of servers
    double home;      ///< seconds from there to the town
    double frame;     ///< milliseconds of a usual frame in town
    double slowFrame; ///< one in a hundred takes longer
    double memory;    ///< megabytes in town
    int tables;
    double tableTime; ///< milliseconds for reading all static tables anew
};
GameFigures measureGame(Display& display);
