using server.game;

namespace server.modules.social;

/// <summary>Who knows whom well enough to talk alone: friends, those who teach each other, and members of one guild.</summary>
sealed class Circle(Guilds guilds, Ties ties)
{
    public bool know(long one, long other) =>
        one != other && (guilds.of(one) is { } guild && guild == guilds.of(other)
            || ties.of(one).Any(tie => tie.other(one) == other && tie.kind is TieKind.friends or TieKind.lessons));
}
