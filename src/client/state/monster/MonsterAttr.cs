namespace runtime.monster;

/// <summary>A set of a monster's attributes. Rates are in percent; mfRate is its bonus to drops.</summary>
public class MonsterAttr
{
    public int hp, attack, defense, speed, critRate, critDamage, resistance, accuracy, mfRate;

    public static MonsterAttr operator +(MonsterAttr a, MonsterAttr b) => new()
    {
        hp = a.hp + b.hp,
        attack = a.attack + b.attack,
        defense = a.defense + b.defense,
        speed = a.speed + b.speed,
        critRate = a.critRate + b.critRate,
        critDamage = a.critDamage + b.critDamage,
        resistance = a.resistance + b.resistance,
        accuracy = a.accuracy + b.accuracy,
        mfRate = a.mfRate + b.mfRate
    };

    public void clear() => hp = attack = defense = speed = critRate = critDamage = resistance = accuracy = mfRate = 0;
}
