using runtime.battle;

/// <summary>The damage to the guild's boss, and who has done it.</summary>
[Templated]
public sealed class ResultInfoGboss : Component
{
    const float DAMAGE_TIME = 1, DAMAGE_TIME_STANDARD_VALUE = 200000;

    [Part] Text damageLabel, turnLabel;
    [Part] DataList dpsList;

    public void setResult(GuildbossResult result)
    {
        turnLabel.text = strutil.param(DBC.text.boss_turn_n, Runtime.battle.bossTurnCount);
        // Whoever leaves a replay early has not seen all turns that the damage took.
        turnLabel.node.active = !(Runtime.battle.isReplay && Runtime.battle.isGiveUp);
        showDamage(result.damage);
        dpsList.fill(Runtime.recount?.overall.getDamageList());
        // Nobody counts who did what when a fight is only shown again.
        dpsList.node.active = dpsList.length > 0;
    }

    void showDamage(int damage)
    {
        write(0);
        Tween.run(0, damage, Math.Min(damage / DAMAGE_TIME_STANDARD_VALUE, DAMAGE_TIME), Ease.easeOutQuad, write);
    }

    void write(float value) => damageLabel.text = strutil.grouped((int)value);
}
