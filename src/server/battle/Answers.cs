using commdef;

namespace server.battle;

/// <summary>Who strikes back after an attack: once each, with the first skill and less than all strength. No answer is answered.</summary>
static class Answers
{
    /// <summary>How strong an answer is, in percent.</summary>
    public static int share => DBC.buffs[BUFF_TYPE.BUFF_COUNTER].value1;

    /// <param name="attacked">Those whom the attack has reached.</param>
    public static List<(Fighter fighter, bool byRune)> to(Ground ground, Fighter attacker, IReadOnlyList<Fighter> attacked)
    {
        var answers = ground.answers.ToList();
        ground.answers.Clear();
        foreach (var fighter in ground.around(attacker))
        {
            if (fighter.camp == attacker.camp || answers.Exists(answer => answer.fighter == fighter)) continue;
            if (attacked.Contains(fighter))
            {
                if (fighter.has(BUFF_TYPE.BUFF_COUNTER)) answers.Add((fighter, false));
                else if (ground.chanceOf(fighter.gear[RUNE_SET_ATTR.RSA_COUNTER_RATE100])) answers.Add((fighter, true));
            }
            else if (attacked.Count > 0 && fighter.find(BUFF_TYPE.BUFF_REVENGE) is { } revenge && ground.chance(revenge.row.value1)) answers.Add((fighter, false));
        }
        return answers;
    }
}
