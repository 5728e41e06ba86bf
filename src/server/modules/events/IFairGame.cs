using server.game;

namespace server.modules.events;

/// <summary>A game of the fair. It is played for points, and only while its event is on.</summary>
interface IFairGame
{
    void register(Router router);
}
