using runtime.monster;
using runtime.user;

/// <summary>Something that a plan uses up: a monster, a card in its place, bottles of experience, or gold.</summary>
public sealed class MonslotEvolve : ListItem
{
    [Part] MonsterFace face;
    [Part] Text countLabel;

    public override void refresh()
    {
        (face.shown, countLabel.text) = (false, "");
        switch (data)
        {
            case RealMaterial { monster: { } monster }: face.show(monster); break;
            case RealMaterial card: face.show(Config.sprite.getEvolvemon(card.card)); break;
            case UserItem item: show(Config.sprite.iconExpBottle, item.count); break;
            case UserCurrency gold: show(Config.sprite.iconGold, gold.count); break;
        }
    }

    void show(Sprite? picture, int count)
    {
        face.show(picture);
        countLabel.text = strutil.times(count);
    }
}
