using server.battle;

namespace server.modules.battles;

/// <summary>
/// The boss of a rift does what is marked in his round, whoever stands before him. Blows bring him off his feet: then he misses a
/// turn, and gets up angry. Near his end he only bites.
/// </summary>
sealed class RiftNature(int boss) : Nature
{
    const int steady = 6000, hundred = 100, gaugeForMark = 100;

    readonly dbc.RiftSequence[] round = [.. DBC.riftSequenceses[boss].OrderBy(static mark => mark.atb)];
    /// <summary>The one at which he stands; -1 before the first.</summary>
    int mark = -1;
    int posture = steady;
    bool getsUp;

    static bool isWeak(Fighter fighter) => fighter.hp * (long)hundred < fighter.maxHp * (long)DBC.riftAttr.phaseHpPct[^1];

    public override void suffer(Fighter fighter, int points) => posture = Math.Max(0, posture - points);

    public override Move? decide(Fighter fighter, IReadOnlyCollection<Fighter> near)
    {
        if (posture == 0)
        {
            getsUp = !getsUp;
            if (getsUp) return null;
            posture = steady;
            return skill(fighter, DBC.riftConstants.groggySkill);
        }
        if (isWeak(fighter)) return skill(fighter, DBC.riftConstants.weaknessSkill);
        mark = (mark + 1) % round.Length;
        return fighter.moves[round[mark].actions[0].skillNumber - 1];
    }

    static Move skill(Fighter fighter, int template) => Array.Find(fighter.moves, move => move.template == template) ?? fighter.moves[0];

    /// <summary>His bar shows the way through the round, not how soon his turn comes.</summary>
    public override Vitals show(Fighter fighter) => base.show(fighter) with
    {
        gauge = mark < 0 || mark == round.Length - 1 ? 0 : round[mark].atb * gaugeForMark,
        fullGauge = round[^1].atb * gaugeForMark,
        stance = posture == 0 ? DBC.riftConstants.groggyStance : isWeak(fighter) ? DBC.riftConstants.weaknessStance : 0,
        posture = posture,
        fullPosture = steady
    };
}
