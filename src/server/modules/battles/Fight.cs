using pb_battle;
using protocol;
using server.battle;
using server.game;
using Battle = server.battle.Battle;

namespace server.modules.battles;

/// <summary>
/// The battle that a player is in. What is stored of it is how it began, its number, which is its chance too, and each
/// command: from these it comes to the same point again, on whatever server.
/// </summary>
sealed class Fight
{
    readonly Player player;
    readonly Reporter reporter;

    public int id { get; }
    public Venue venue { get; }
    public Battle battle { get; }
    public long began { get; } = Now.milliseconds;

    /// <summary>When the client was asked to show everything up to the end; 0 before that.</summary>
    public long askedToFinish { get; private set; }

    public Fight(Player player, Venue venue, int id, List<Fighter> own, List<List<Fighter>> waves)
    {
        (this.player, this.venue, this.id, battle, reporter) = (player, venue, id, new(new(id), own, waves), new(id, player.id));
        player.fight = this;
    }

    /// <summary>Plays on until the player is needed, and tells it.</summary>
    public void goOn(IEnumerable<BattleStep> before)
    {
        foreach (var step in before.Concat(battle.advance())) player.thenTell(reporter.tell(step));
        if (battle.winner != 0) player.thenTell(askToFinish());
    }

    /// <summary>The client answers when it has shown all that it was told. Only then may the result cover the scene.</summary>
    S_INTERRUPT askToFinish()
    {
        askedToFinish = Now.milliseconds;
        return S_INTERRUPT.CreateBuilder().SetBattleId(id).Build();
    }

    public void note(C_CAST command) => player.all<C_CAST>().put(player.all<C_CAST>().count + 1, command);

    /// <summary>Does again what the player had done before he was cut off, without a word.</summary>
    public void repeat()
    {
        var unheard = battle.advance().ToList();
        foreach (var command in player.all<C_CAST>().Select(static c => c.Value))
        {
            // A command without a skill left the choice to the fighter. One that does not fit any more becomes such.
            if (!command.HasSpellNumber || battle.command(command.SpellNumber, command.Target, unheard) != CommandFault.none) battle.auto(command.Target, unheard);
            unheard.AddRange(battle.advance());
        }
        foreach (var step in unheard) reporter.tell(step);
        if (battle.winner != 0) askToFinish();
    }

    /// <summary>Shows the battle as it stands to a client that knows nothing of it.</summary>
    public IEnumerable<Message> showAgain()
    {
        yield return S_BATTLE_START.CreateBuilder().SetBattleId(id).Build();
        yield return reporter.begin(battle.view(), goesOn: true, battle.turnCount, battle.waiting?.id ?? 0);
        if (battle.waiting is { } fighter) yield return reporter.tell(new Awaiting(fighter.id));
    }

    public void end()
    {
        player.fight = null;
        foreach (int command in player.all<C_CAST>().Select(static c => c.Key).ToList()) player.all<C_CAST>().remove(command);
        player.all<S_BATTLE_START>().remove((int)venue.kind);
    }
}
