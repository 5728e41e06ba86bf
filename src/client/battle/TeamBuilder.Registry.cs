using runtime.monster;

namespace module.support;

/// <summary>
/// Finds the team that a monster in a list stands in. Teams of siege defences and stored clears belong to records that
/// nobody disposes of, so the registry must not keep them alive.
/// </summary>
public sealed partial class TeamBuilder
{
    static readonly List<WeakReference<TeamBuilder>> _teamBuilders = [];

    void register()
    {
        _teamBuilders.RemoveAll(static entry => !entry.TryGetTarget(out _));
        _teamBuilders.Add(new(this));
    }

    public static TeamBuilder? getTeam(Monster monster, MONPLACE place)
    {
        foreach (var entry in _teamBuilders)
            if (entry.TryGetTarget(out var team) && team.place == place && team.contains(monster)) return team;
        return null;
    }

    public static void clearAll() => _teamBuilders.Clear();

    public void dispose()
    {
        clear();
        _teamBuilders.RemoveAll(entry => !entry.TryGetTarget(out var team) || team == this);
    }
}
