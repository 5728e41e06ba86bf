namespace desktop;

static class Program
{
    static int Main() => 0;
}
